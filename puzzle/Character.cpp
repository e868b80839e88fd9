/*
 * Makes people out of the tables in art/cast and moves them. While a level is read, MakePerson
 * lays the person's row and then the level's own words over a common puppet. OnCreate finds the
 * puppet's parts by their names and keeps how they are at rest, which everything that poses them
 * builds on. A clip that is played stands in _clip and runs on _time, and a passing mood lies over
 * it in _mood. Each frame then goes one way: LookAbout turns him, Wanted mixes the pose, Stand
 * puts the joints there, and ShowFace picks the face.
 */
#include "puzzle/Character.h"

#include "engine/draw/Pictures.h"

COMPONENT(CharacterAnimController)
COMPONENT(PersonMood)

constexpr float PUPPET_HEIGHT = 1.9f;            // as it is drawn
constexpr float CHANGE_SECONDS = 0.15f;          // from one clip to the next
constexpr float SIDE_DEGREES = 40;               // how far somebody is turned who is seen from the side
constexpr float HEAD_RADIUS = 14 / 32.f, HEAD_HEIGHT = 1, HEAD_MIDDLE = 1.42f;

// One row of the clips table. `beat` is the seconds that a pose and a face last when they go
// round; `ms` is the length that is waited for, and the time that a clip with `once` takes from
// its first pose to its last.
struct CharacterClip {
    FIELD(std::vector<std::string>, face);
    FIELD(std::vector<Pose>, poses);
    FIELD(float, beat) = 0.5f;
    FIELD(int, ms) = 1000;
    FIELD(bool, once) = false;
    FIELD(bool, goes) = false;
    FIELD(bool, shadow) = true;
    FIELD(std::string, holds);
};

// A word can stand for several values: {arms: 30} sets both arms to 30. Where two words set the
// same value, the later pair wins.
template <> struct Reader<Pose> {
    static void Read(FieldReader& reader, const Node& node, Pose& pose) {
        static const std::map<std::string, std::vector<Pose::Value>> WORDS = {
            {"leftArm", {Pose::LeftArm}}, {"rightArm", {Pose::RightArm}}, {"arms", {Pose::LeftArm, Pose::RightArm}},
            {"bend", {Pose::LeftBend, Pose::RightBend}}, {"leftBend", {Pose::LeftBend}}, {"rightBend", {Pose::RightBend}},
            {"leftLeg", {Pose::LeftLeg}}, {"rightLeg", {Pose::RightLeg}}, {"legs", {Pose::LeftLeg, Pose::RightLeg}},
            {"head", {Pose::Head}},       {"lean", {Pose::Lean}},         {"lift", {Pose::Lift}},
            {"side", {Pose::Side}},       {"squash", {Pose::Squash}},     {"sit", {Pose::Sit}}};
        for (auto& [word, value] : node.Pairs()) {
            auto found = WORDS.find(word);
            if (found == WORDS.end()) {
                std::vector<std::string> right;
                for (auto& [name, values] : WORDS) right.push_back(name);
                value.FailUnknown("part of a pose", word, right);
            }
            for (auto part : found->second) pose.values[part] = ReadValue<float>(reader, value);
        }
    }
};

// The tables.

static const Node& Table(const char* name) {
    // Each table is loaded when it is first asked for. References into a std::map stay good when
    // others are added, so callers may keep theirs.
    static std::map<std::string, Node> tables;
    auto found = tables.find(name);
    if (found == tables.end()) found = tables.emplace(name, Node::Load("art/cast/" + std::string(name) + ".yaml")).first;
    return found->second;
}

static std::map<std::string, CharacterClip> ReadClips() {
    std::map<std::string, CharacterClip> clips;
    for (auto& [name, row] : Table("clips").Pairs()) {
        Node whole = row;
        // What a clip says itself lies over the one it is like. Its own `like` is taken out first,
        // so that the next round finds that of the clip below, and so on down the chain. The chain
        // must have an end.
        while (Node like = whole["like"]) {
            if (!Table("clips")[like.Text()]) like.Fail("there is no clip '" + like.Text() + "'");
            whole = LaidOver(Table("clips")[like.Text()], WithoutKey(whole, "like"));
        }
        FieldReader reader(nullptr, whole);
        clips[name] = ReadValue<CharacterClip>(reader, whole);
    }
    return clips;
}

static const std::map<std::string, CharacterClip>& Clips() {
    // Read once and never changed, because _clip and _mood are pointers into it.
    static const auto clips = ReadClips();
    return clips;
}

static const CharacterClip* ClipOf(const std::string& name) {
    // Tries the whole name and then the name without its number, each time dropping words from the
    // front. "granny_happy_2" is looked for as granny_happy_2, happy_2, 2, granny_happy and happy,
    // and the first that is a clip is taken.
    std::string words = name.substr(0, name.find_last_not_of("_0123456789") + 1);
    for (std::string ending : {name, words})
        for (;;) {
            if (auto found = Clips().find(ending); found != Clips().end()) return &found->second;
            size_t end = ending.find('_');
            if (end == std::string::npos) break;
            ending.erase(0, end + 1);
        }
    return nullptr;
}

// A wrong name in the middle of a game is logged and shown as idle, so the table must have a clip
// of that name.
static const CharacterClip& FindClip(const std::string& name) {
    if (auto* clip = ClipOf(name)) return *clip;
    Log::Error("there is no clip '", name, "'");
    return Clips().at("idle");
}

// Lays a description over the part of that name, however deep it lies; false when there is none.
static bool LayOverPart(Node& whole, const std::string& name, const Node& top) {
    // The list is a copy. When something in it has changed, the node is put together again around
    // it, and so is each one above on the way back.
    auto parts = whole["parts"].Pairs();
    for (auto& [key, part] : parts) {
        if (key == name) part = LaidOver(part, top);
        else if (!LayOverPart(part, name, top)) continue;
        // The old parts go out first, so that the changed list takes their place and isn't mixed
        // with them.
        whole = LaidOver(WithoutKey(whole, "parts"), Node::Of({{"parts", Node::Of(std::move(parts), whole)}}, whole));
        return true;
    }
    return false;
}

// The parts of tarvo are tarvoHead, tarvoLeftArm and so on, so that levels can have a head or a hat of their own.
static std::string PartName(const std::string& person, std::string part) {
    part[0] = char(std::toupper(part[0]));
    return person + part;
}

// Goes down through the parts of parts, since FindJoint and the others look for the full names at
// any depth.
static Node Named(const Node& whole, const std::string& person) {
    std::vector<std::pair<std::string, Node>> parts;
    for (auto& [name, part] : whole["parts"].Pairs()) parts.emplace_back(PartName(person, name), Named(part, person));
    if (parts.empty()) return whole;
    return LaidOver(WithoutKey(whole, "parts"), Node::Of({{"parts", Node::Of(std::move(parts), whole)}}, whole));
}

static Node One(const std::string& key, const Node& value) { return Node::Of({{key, value}}, value); }

// Gives the puppet's parts other looks: `hair: curly#E8622C` is that state of hair.svg. What it doesn't have becomes a part
// of its own.
static void Dress(Node& puppet, const std::string& person, const Node& parts) {
    for (auto& [part, look] : parts.Pairs()) {
        // A look in one word is a state of the picture that is called like the part: `arms: bare`
        // gives both arms the picture arms/bare.
        Node top = look.IsText() ? One("picture", Node::Of(part + "/" + look.Text(), look)) : look;
        if (part == "arms" || part == "legs") {
            std::string one = part == "arms" ? "Arm" : "Leg";
            LayOverPart(puppet, PartName(person, "left" + one), top);
            LayOverPart(puppet, PartName(person, "right" + one), top);
        } else if (!LayOverPart(puppet, PartName(person, part), top)) {
            puppet = LaidOver(puppet, One("parts", One(part, top)));
        }
    }
}

// Each mood is an object that is shown while it lasts, with whatever else belongs to it.
static Node MoodParts(const Node& moods) {
    std::vector<std::pair<std::string, Node>> parts;
    for (auto& [name, said] : moods.Pairs()) {
        Node mood = said.IsMap() ? said : One("mood", said);
        Node part = LaidOver(WithoutKey(mood, "mood"), One("PersonMood", One("mood", mood["mood"])));
        // The first mood is shown from the start and the others wait. `hidden` lies below, so that
        // a mood which says something else about it is heard.
        if (!parts.empty()) part = LaidOver(One("hidden", Node::Of("yes", moods)), part);
        parts.emplace_back(name, part);
    }
    return One("parts", Node::Of(std::move(parts), moods));
}

static Node MakePerson(const std::string& name, const Node& user) {
    const Node& people = Table("people")["people"];
    Node row = people[user["person"].Text()];
    if (!row) {
        std::vector<std::string> names;
        for (auto& [known, description] : people.Pairs()) names.push_back(known);
        user["person"].FailUnknown("person", user["person"].Text(), names);
    }
    std::string controller = row["is"] ? row["is"].Text() : "CharacterAnimController";
    Node puppet = Named(Table("people")["puppet"], name), options = Node::Of(std::vector<std::pair<std::string, Node>>{}, user);
    // The row comes first and the level second. What is laid later lies on top, so the level has
    // the last word.
    for (const Node& said : {row, user}) {
        Dress(puppet, name, said["parts"]);
        for (auto& [key, value] : said.Pairs()) {
            // These belong to the controller, along with whatever stands under the controller's
            // own name. Other words stay with the object, except `is` and `parts`, which are used
            // up here.
            if (key == "person" || key == "mood" || key == "size" || key == "looks" || key == "onlyHead" || key == "order" || key == "layer")
                options = LaidOver(options, One(key, value));
            else if (key == controller) options = LaidOver(options, value);
            else if (key == "moods") puppet = LaidOver(puppet, MoodParts(value));
            else if (key != "is" && key != "parts") puppet = LaidOver(puppet, One(key, value));
        }
    }
    return LaidOver(puppet, One(controller, options));
}
PIECE_WORD("person", MakePerson)

static Node MakeHead(const std::string& name, const Node& user) {
    Node row = WithoutKey(user, "head"), hidden = Node::Of("yes", user);
    std::vector<std::pair<std::string, Node>> parts;
    // Hidden and not left out, and laid below the level's own words, which can show them again.
    // They go through Dress, so arms and legs mean both sides.
    for (const char* part : {"shadow", "body", "arms", "legs"}) parts.emplace_back(part, One("hidden", hidden));
    row = LaidOver(One("parts", Node::Of(std::move(parts), user)), row);
    Node said = Node::Of({{"person", user["head"]}, {"onlyHead", hidden}}, user);
    return MakePerson(name, LaidOver(user["size"] ? said : LaidOver(said, One("size", Node::Of("1", user))), row));
}
PIECE_WORD("head", MakeHead)

// Playing.

void CharacterAnimController::OnAdded() { object->GetOrAdd<SortingGroup>(); }

// Tells of a misspelt mood while the level is read. Later FindClip would only show him idle.
static void CheckMood(FieldReader& read, const std::string& mood) {
    if (mood.empty() || ClipOf(mood)) return;
    std::vector<std::string> right;
    for (auto& [name, clip] : Clips()) right.push_back(name);
    read.options["mood"].FailUnknown("mood", mood, right);
}

void CharacterAnimController::ReadFields(FieldReader& read) {
    // OnAdded has made the group, and `order` and `layer` are read straight into it.
    auto* group = Get<SortingGroup>();
    read("mood, size, looks, onlyHead, _dontPlayInitialAnimation, order, layer", mood, size, looks, onlyHead, _dontPlayInitialAnimation, group->order, group->layer);
    Component::ReadFields(read);
    CheckMood(read, mood);
    // For a head alone, size means the height of the head: 1 becomes 1.9, and divided by
    // PUPPET_HEIGHT that is a scale of 1, in which the head is 1 high.
    if (onlyHead) size *= PUPPET_HEIGHT / HEAD_HEIGHT;
    // Only these two are scaled and not the object, whose own scale is left to the level. It has
    // to be done before FindJoint takes the scale as the one at rest.
    for (const char* part : {"figure", "shadow"})
        if (auto* found = object->Find(PartName(object->name, part))) found->scale = Vec2{1, 1} * (size / PUPPET_HEIGHT);
}

void CharacterAnimController::PlayStandardAnim(const std::string& name, float speed) { PlayAndGetLength(name, speed); }

// Ends a passing mood, which Start alone doesn't do. normalizedTime is the part of the clip that
// is skipped: 0.5 of a clip with 1000 ms begins at half a second.
int CharacterAnimController::PlayAndGetLength(const std::string& name, float speed, float normalizedTime) {
    _mood = nullptr;
    return Start(name, speed, normalizedTime);
}

int CharacterAnimController::Start(const std::string& name, float speed, float normalizedTime) {
    // An empty name starts the present clip over, or idle if there has been none.
    if (!name.empty() || !_clip) _clip = &FindClip(name.empty() ? "idle" : name);
    _speed = speed;
    _time = normalizedTime * float(_clip->ms) / 1000;
    Change();
    // Whatever face he has now is taken for his own again, even if somebody else had changed it,
    // so that ShowFace may go on.
    if (_face) _faceShown = _face->picture;
    Hold(_clip->holds);
    // Counts the starts. Whoever waits for the end of a clip compares it, and does nothing when
    // another has begun meanwhile.
    ++_plays;
    return _clip->ms;
}

// The next pose is blended from the one he has now, and a look of -1 makes ShowFace set the face
// anew.
void CharacterAnimController::Change() {
    _sinceChange = 0;
    _poseBefore = _pose;
    _look = -1;
}

// Lies over the clip, which runs on beneath. _plays stays as it is, so what waits for the end of
// that clip still comes. Before the first clip there is nothing to lie over.
void CharacterAnimController::ShowMood(const std::string& name, float seconds) {
    if (!_clip) return;
    _mood = &FindClip(name);
    _moodTime = 0;
    _moodSeconds = seconds;
    Change();
}

void CharacterAnimController::PlayAnimOnce(const std::string& name, const std::string& next) {
    int length = PlayAndGetLength(name), plays = _plays;
    WaitAndDo(this, float(length) / 1000, [=, this] {
        if (plays != _plays) return;
        // With nothing to follow he begins again as if he had just been shown.
        if (next.empty()) OnShown();
        else PlayAnim(next);
    });
}

void CharacterAnimController::PlayRandomAnim(const std::vector<std::string>& names, float speed) {
    if (names.empty()) return;
    // Done here and not in StartRandom, which comes back after each clip and would cut a mood
    // short.
    _mood = nullptr;
    StartRandom(names, speed);
}

void CharacterAnimController::StartRandom(const std::vector<std::string>& names, float speed) {
    int length = Start(Random::Pick(names), speed), plays = _plays;
    WaitAndDo(this, float(length) / 1000, [=, this] {
        if (plays == _plays) StartRandom(names, speed);
    });
}

void PersonMood::ReadFields(FieldReader& read) {
    Component::ReadFields(read);
    CheckMood(read, mood);
}

void PersonMood::OnShown() {
    // The parent must be a person, as it is for the parts that MoodParts makes.
    auto* person = object->Parent()->Get<CharacterAnimController>();
    person->mood = mood;                         // also when he is hidden and comes back
    person->PlayAnim(mood);
}

// Moving.

CharacterAnimController::Joint CharacterAnimController::FindJoint(const char* name) const {
    SceneObject* part = object->Find(PartName(object->name, name));
    // Place and turn are kept twice: how they are at rest, and how they were last put. A part that
    // the puppet doesn't have gives an empty joint, which Put passes over.
    return part ? Joint{part, part->at, part->at, part->scale, part->turn, part->turn, part->z} : Joint{};
}

void CharacterAnimController::OnCreate() {
    _figure = FindJoint("figure");
    _head = FindJoint("head");
    _leftArm = FindJoint("leftArm");
    _rightArm = FindJoint("rightArm");
    _leftLeg = FindJoint("leftLeg");
    _rightLeg = FindJoint("rightLeg");
    if (auto* face = object->Find(PartName(object->name, "face"))) _face = face->Get<Picture>();
    _ears = FindJoint("ears");
    _behind = FindJoint("behind");
    _extra = FindJoint("extra");
    _hat = FindJoint("hat");
    // Pictures that have no width of their own are turned with the head, also those further
    // inside.
    for (const char* part : {"face", "extra", "hair"})
        if (auto* found = object->Find(PartName(object->name, part)))
            for (auto* picture : found->GetInParts<Picture>())
                if (picture->size.x == 0) _onHead.push_back(picture);
    if (auto* body = object->Find(PartName(object->name, "body"))) _body = body->Get<Picture>();
    if (auto* shadow = object->Find(PartName(object->name, "shadow"))) _shadow = shadow->Get<Picture>();
    _hand = object->Find(PartName(object->name, "held"));
    // From the letters of his name, so that people with different names don't breathe and blink in
    // step. It stays below 10.
    for (char letter : object->name) _phase = std::fmod(_phase * 3 + float(letter), 10.0f);
}

void CharacterAnimController::OnShown() {
    if (!mood.empty()) PlayAnim(mood);
    else if (_dontPlayInitialAnimation) PlayAnim("idle");
    else PlayInitial();
    // Exactly this value means that nothing is blended and that LookAbout turns him at once.
    // LookAbout comes before Stand, which needs to know the side.
    _sinceChange = CHANGE_SECONDS;
    _lastX = object->WorldAt().x;
    _goes = 0;
    LookAbout();
    Stand(Wanted());
    ShowFace();
}

// On screens they go on while the game is paused.
float CharacterAnimController::Now() const { return float(IsOnInterface(*object) ? Time::realNow : Time::now); }
float CharacterAnimController::Passed() const { return IsOnInterface(*object) ? Time::realDelta : Time::delta; }

void CharacterAnimController::OnFrame() {
    if (_isStill) return;
    float seconds = Passed();
    _time += seconds * _speed;
    _sinceChange += seconds;
    // When its time is over, Change blends from the mood back to what the clip has come to by now.
    if (_mood && (_moodTime += seconds) >= _moodSeconds) {
        _mood = nullptr;
        Change();
    }
    if (seconds > 0) LookAbout();
    Stand(Wanted());
    ShowFace();
}

static Pose Between(const Pose& a, const Pose& b, float progress) {
    Pose pose;
    for (size_t i = 0; i < pose.values.size(); ++i) pose.values[i] = Lerp(a.values[i], b.values[i], progress);
    return pose;
}

static Pose PoseOf(const CharacterClip& clip, float time) {
    auto& poses = clip.poses;
    if (poses.empty()) return {};
    // Once: from the first to the last in the clip's time. Else round and round, a beat each.
    float step = clip.once ? std::min(time * 1000 / float(clip.ms), 1.0f) * float(poses.size() - 1) : time / clip.beat;
    // For three poses, once, in 1000 ms, 750 ms give step 1.5, half way from the second to the
    // third. At the end the step is 2 and nothing is left over, so the first pose, which comes
    // next in the round, has no weight.
    size_t from = size_t(step);
    float on = step - float(from);
    return Between(poses[from % poses.size()], poses[(from + 1) % poses.size()], on * on * (3 - 2 * on));
}

Pose CharacterAnimController::Wanted() const {
    Pose pose = PoseOf(*_clip, _time);
    // A mood takes the arms, the head and the squash; legs, lean and seat stay with the clip, so
    // that he can walk or sit on. Arms that hold something stay as they are, and the mood lifts
    // him only if the clip doesn't.
    if (_mood) {
        Pose mood = PoseOf(*_mood, _moodTime);
        for (auto part : {Pose::LeftArm, Pose::RightArm, Pose::LeftBend, Pose::RightBend, Pose::Head, Pose::Squash})
            if (part == Pose::Head || part == Pose::Squash || _held.empty()) pose.values[part] = mood[part];
        if (pose[Pose::Lift] == 0) pose.values[Pose::Lift] = mood[Pose::Lift];
    }
    return _sinceChange < CHANGE_SECONDS ? Between(_poseBefore, pose, _sinceChange / CHANGE_SECONDS) : pose;
}

void CharacterAnimController::Joint::Put(Vec2 by, float turnBy, Vec2 scaleBy, float zBy) {
    // Compares with what was last put here. Once a level has moved or turned the part, it is left
    // alone from then on.
    if (!part || part->at != at || part->turn != turn) return;  // somebody else moves it now
    part->at = at = home + by;
    part->turn = turn = homeTurn + turnBy;
    part->scale = homeScale * scaleBy;
    part->z = homeZ + zBy;
}

void CharacterAnimController::LookAbout() {
    Affine world = object->World();
    bool isMirrored = world.Determinant() < 0;
    // Stays true once it was mirrored. Such a person is seen from the side also when he is turned
    // back, since from the front the turn would hardly show.
    _wasMirrored |= isMirrored;
    if (float way = world.origin.x - _lastX; std::abs(way) > 0.001f) _goes = way > 0 ? 1 : -1;
    _lastX = world.origin.x;

    // The side is told in his own space. Who goes left in the world inside a mirrored object has
    // _goes -1 and side 1, and the mirror turns that to the left again.
    float side = 0;
    if (looks == Looks::Right) side = 1;
    else if (looks == Looks::Left) side = -1;
    else if (looks == Looks::AsItComes && _clip->goes) side = _goes == 0 ? 1 : float(isMirrored ? -_goes : _goes);
    else if (looks == Looks::AsItComes && _wasMirrored) side = 1;
    // Otherwise he turns by 10 a second, so from one side to the other takes a fifth of a second.
    _side = _sinceChange == CHANGE_SECONDS ? side : MoveTowards(_side, side, Passed() * 10);
    TurnParts();
}

void CharacterAnimController::TurnParts() {
    // Half turned in between: each angle is a drawing of its own.
    bool isAway = looks == Looks::Away;
    // In steps of half a side: 0.3 is rounded to 0.5 and gives 20 degrees, so that only -40, -20,
    // 0, 20 and 40 occur, and 180 from behind.
    float degrees = isAway ? 180 : std::round(_side * 2) / 2 * SIDE_DEGREES;
    for (auto* picture : _onHead) {
        picture->around = degrees;
        picture->ball = HEAD_RADIUS;
    }
    if (_body) _body->around = degrees;
    // The first pose tells for the whole clip whether he sits.
    bool isSitting = !_clip->poses.empty() && _clip->poses[0][Pose::Sit] > 0;
    Vec2 up = object->World().y;
    // The shadow is meant for feet on the ground. It goes when he is tipped over by 45 degrees or
    // more, by the level or by his own lean.
    bool isUpright = up.y > std::abs(up.x) && std::abs(_pose[Pose::Lean]) < 45;
    if (_shadow) _shadow->SetAlpha(_clip->shadow && !isSitting && isUpright ? 1 : 0);
    // What sits behind the middle of the head slides against the look, and the hat a little with
    // it.
    _ears.Put({-0.07f * _side, 0}, 0);
    _behind.Put({-0.12f * _side, 0}, 0, {_side > 0.5f ? -1.f : 1.f, 1}, isAway ? -2 : 0);  // a ponytail is drawn on the right
    _hat.Put({0.03f * _side, 0}, 0);
    _extra.Put({}, 0, {1, 1}, isAway ? 2 : 0);
}

void CharacterAnimController::Stand(const Pose& wanted) {
    // Kept before left and right are swapped. Change blends from it, and a swapped pose would be
    // swapped a second time.
    _pose = wanted;
    Pose pose = wanted;
    if (_clip->goes && _side < 0)                // clips that go are told for somebody who goes to the right
        for (auto [left, right] : {std::pair(Pose::LeftArm, Pose::RightArm), {Pose::LeftBend, Pose::RightBend}, {Pose::LeftLeg, Pose::RightLeg}})
            std::swap(pose.values[left], pose.values[right]);
    // Poses are told in the puppet's own measure; at a size of 3.8 a lift of 0.1 is 0.2.
    float unit = size / PUPPET_HEIGHT, sit = pose[Pose::Sit];
    float squash = pose[Pose::Squash] + 0.01f * std::sin(Now() * 2 + _phase);  // they breathe
    if (onlyHead) {
        // Lowers the figure until the middle of the head is where the object is.
        _figure.Put({0, -HEAD_MIDDLE * unit}, 0);
        _head.Put({}, pose[Pose::Head]);
        return;
    }
    // From the side, arms and legs hang in the middle, and those that are farther away lie behind the body.
    float side = std::abs(_side), towards = _clip->goes ? -_side : 1;
    bool isHolding = !_held.empty() || (_hand && _hand->Get<Picture>());
    // Who sits has the seat where else his feet are.
    _figure.Put(Vec2{pose[Pose::Side] * towards, pose[Pose::Lift] - 0.31f * sit} * unit, pose[Pose::Lean] * towards, {1 + squash, 1 - squash});
    _head.Put({}, pose[Pose::Head] * towards);
    // Angles are told alike for both sides, and sign mirrors them for the left. Seen fully from
    // the side, the turn at rest is taken out and the limb hangs by its angle alone. A greater z
    // lies farther back.
    auto put = [&](Joint& limb, float sign, float angle, float bend, float inwards, bool isFar) {
        limb.Put({-sign * inwards * side, 0}, sign * angle - limb.homeTurn * side, {1, 1 - bend}, isFar ? 0.5f : 0);
    };
    put(_leftArm, -1, pose[Pose::LeftArm], pose[Pose::LeftBend], 0.24f, _side < -0.5f);
    put(_rightArm, 1, pose[Pose::RightArm], pose[Pose::RightBend], 0.24f, _side > 0.5f && !isHolding);
    // Takes back the turn of the arm that carries the hand, so it must come after the arm is put.
    if (!_held.empty()) _hand->turn = -_rightArm.turn;  // upright
    // Seated and fully from the side, the knees are 75 and the legs are shortened by 0.15; from
    // the front it is 0 and 0.45. The opposite signs below turn both legs the same way.
    float knees = 75 * sit * _side, bend = (0.45f - 0.3f * side) * sit;  // seen from the side they lie on the seat
    put(_leftLeg, -1, pose[Pose::LeftLeg] - knees, bend, 0.08f, _side < -0.5f);
    put(_rightLeg, 1, pose[Pose::RightLeg] + knees, bend, 0.08f, _side > 0.5f);
    // Both feet point where he looks.
    if (_leftLeg.part) if (auto* leg = _leftLeg.part->Get<Picture>()) leg->flipX = _side > 0.5f;
    // From the front just this one is flipped, so the feet point apart. To the right both are, and
    // to the left neither.
    if (_rightLeg.part) if (auto* leg = _rightLeg.part->Get<Picture>()) leg->flipX = _side >= -0.5f;
}

void CharacterAnimController::ShowFace() {
    // Over a blank face lie a level's own eyes and mouth.
    bool isOwn = _clip->face == std::vector<std::string>{"blank"};
    // A mood brings its own face, except over a blank one, where it would lie under the level's
    // eyes and mouth.
    const CharacterClip& clip = _mood && !isOwn ? *_mood : *_clip;
    if (!_face || clip.face.empty()) return;
    int face = int((_mood ? _moodTime : _time) / clip.beat) % int(clip.face.size());
    bool blinks = std::fmod(Now() + _phase, 3.7f) < 0.12f;
    // One number for face and blink, so that the picture is set only when one of them changes.
    int look = face * 2 + blinks;
    // If the picture isn't the one that was set last, somebody else has given him a face. It stays
    // until the next Start.
    if (look == _look || _face->picture != _faceShown) return;
    _look = look;
    _face->SetState(clip.face[size_t(face)]);
    // Looked up after the state is set, as the states are those of the picture he has now. Without
    // a closed one his eyes stay open.
    auto& states = Pictures::Get(_face->picture).states;
    std::string closed = clip.face[size_t(face)] + "-blink";
    if (blinks && std::find(states.begin(), states.end(), closed) != states.end()) _face->SetState(closed);
    _faceShown = _face->picture;
}

void CharacterAnimController::Hold(const std::string& picture) {
    // An empty name empties the hand: the picture is switched off but kept for the next thing.
    // _held also tells Wanted and Stand whether the arms are free.
    if (!_hand || picture == _held) return;
    auto* held = _hand->GetOrAdd<Picture>();
    held->SetEnabled(!picture.empty());
    held->size = {0.8f, 0};
    held->fixedEdge = Edge::Down;
    if (!picture.empty()) held->Become(picture);
    _held = picture;
}
