/*
 * Maps picture names to functions that render them. All joins three sources: the splash screen
 * friends, one close-up for each master in the game tables, and the entries written out by hand.
 * Each entry ends in one of the two Render overloads or, for masters, directly in PictureRenderer.
 * Characters are described by six trait names and a Pose, while chests, props and icons are a Mesh
 * and a Pose. Building the dictionary renders nothing; a picture is drawn when its function is
 * called, and drawn again on each further call.
 */
using Korvu.Records.Content;
using TraitNames = (string Fur, string Eyes, string Mouth, string Clothes, string Headwear, string Accessory);

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Pictures of characters and objects. The command `cast FOLDER` renders them into files.</summary>
static class CharacterPictures
{
    /// <summary>
    /// The two generated sequences are enumerated while this property is initialised, so the
    /// masters table is read at that moment. A name that occurs twice among them makes the
    /// dictionary constructor throw, and the class then fails to initialise. The entries below use
    /// the indexer instead, so a repeated name there silently replaces the earlier picture. A pose
    /// written as Pose.Greeting with { ... } copies the base pose and changes only the members
    /// listed, so an edit to the base pose reaches every entry built on it, except where the entry
    /// sets that member itself.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<Task<SkiaSharp.SKImage>>> All { get; } =
        new Dictionary<string, Func<Task<SkiaSharp.SKImage>>>([.. GetSplashScreenPictures(), .. GetMasterPictures()])
        {
            ["chest-wooden"] = () => RenderChest(ChestRarityEnum.Wooden, isOpen: false),
            ["chest-wooden-open"] = () => RenderChest(ChestRarityEnum.Wooden, isOpen: true),
            ["chest-steel"] = () => RenderChest(ChestRarityEnum.Steel, isOpen: false),
            ["chest-steel-open"] = () => RenderChest(ChestRarityEnum.Steel, isOpen: true),
            ["chest-gold"] = () => RenderChest(ChestRarityEnum.Gold, isOpen: false),
            ["chest-gold-open"] = () => RenderChest(ChestRarityEnum.Gold, isOpen: true),
            ["chest-platinum"] = () => RenderChest(ChestRarityEnum.Platinum, isOpen: false),
            ["chest-platinum-open"] = () => RenderChest(ChestRarityEnum.Platinum, isOpen: true),
            ["head-golden"] = () => RenderHead("Golden", "Starry", "Grin"),
            ["head-snow"] = () => RenderHead("Snow", "Bright", "Grin"),
            ["head-ginger"] = () => RenderHead("Ginger", "Focused", "TongueOut"),
            ["head-tiger"] = () => RenderHead("Tiger", "Fierce", "Fangs"),
            ["head-storm"] = () => RenderHead("Storm", "Bright", "Smirk"),
            ["head-curly"] = () => RenderHead("Curly", "Bright", "Smirk", isAsleep: true),
            ["beggar"] = () => Render(("Spotted", "Puppy", "Pout", "", "", "Bandana"), new()
            {
                Yaw = -10, CameraDistance = 4.3f, LookAtHeight = 1.5f, CameraPitch = 8,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(-8, 0, 9)), ("RightArm", new(0, -20, -8)),
                    ("LeftArm", new(0, 20, 8))),
            }),
            ["scribe"] = () => Render(("Ginger", "Focused", "TongueOut", "", "GraduateCap", "Scarf"),
                Pose.Greeting with
                {
                    Yaw = 16,
                    CameraDistance = 5.2f,
                    LookAtHeight = 1.4f,
                    Props = [new("quill", new(0.9f, 1.42f, 0.42f), Angles: new(0, 180, 62), Size: 0.85f, "#7FD0FF")],
                }),
            ["runner"] = () => Render(("Golden", "Focused", "TongueOut", "Tracksuit", "Headband", ""), new()
            {
                Mood = Mood.Effort, Yaw = -66, CameraDistance = 5.2f, LookAtHeight = 1, Tilt = -6,
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -70, 10)), ("LeftArm", new(0, -50, -10)),
                    ("RightForearm", new(0, -60, 20)), ("LeftForearm", new(0, -30, 0)),
                    ("Spine", new(-10, 0, 0)), ("LeftLeg", new(-62, 0, 0)), ("RightLeg", new(48, 0, 0))),
            }),
            ["telephonist"] = () => Render(("Storm", "Puppy", "Pout", "Hoodie", "Beanie", ""), new()
            {
                Yaw = 14, LookAtHeight = 1.4f,
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -40, 52)), ("RightForearm", new(0, -10, 66)),
                    ("Head", new(0, 0, -9))),
                // A name with an asterisk is a 3D model, which has its own colours. All other props are icons.
                Props = [new("*can", new(0.74f, 1.4f, 0.34f), Angles: default, Size: 1, Color: "")],
            }),
            ["hero"] = () => Render(("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"), Pose.Cheering with
            {
                Mood = Mood.Joy,
                Yaw = -6,
                CameraDistance = 4.2f,
                LookAtHeight = 1.3f,
                CameraPitch = -5,
                FieldOfView = 34,
            }),
            ["guest"] = () => Render(("Snow", "Bright", "Grin", "Hoodie", "PartyHat", ""), new()
            {
                Yaw = 18, CameraDistance = 5.2f, LookAtHeight = 1.42f, CameraPitch = -3,
                BoneAngles = Pose.CreateBoneAngles(("LeftArm", new(0, 30, -62)), ("LeftForearm", new(0, 10, -20)),
                    ("Head", new(0, 0, -7))),
            }),
            ["sailor"] = () => Render(("Curly", "Starry", "TongueOut", "SailorSuit", "FlowerCrown", ""),
                Pose.Greeting with { Yaw = -20, CameraDistance = 4.4f, LookAtHeight = 1.3f, CameraPitch = -3 }),
            ["seeker"] = () => Render(("Sandy", "Bright", "Grin", "Overalls", "FeatherCap", ""), Pose.Greeting with
            {
                Yaw = -34,
                CameraDistance = 5.3f,
                LookAtHeight = 1.42f,
                CameraPitch = -2,
                Props = [new("lantern-flame", new(0.9f, 1.35f, 0.42f), Angles: new(0, 226, 0), Size: 0.8f, "#FFB53A")],
            }),
            ["rival"] = () => Render(("Tiger", "Fierce", "Fangs", "Apron", "PotLid", "BoneNecklace"), new()
            {
                Yaw = -14, CameraDistance = 3.5f, LookAtHeight = 1.15f, CameraPitch = -6, FieldOfView = 42,
                BoneScales = new Dictionary<string, float> { ["RightForearm"] = 1.25f },
                BoneAngles = Pose.CreateBoneAngles(("Head", new(6, 0, 5)), ("RightArm", new(0, -50, 34)),
                    ("RightForearm", new(0, -16, 40)), ("LeftArm", new(0, 56, -26)),
                    ("LeftForearm", new(0, 40, -40)), ("RightBrow", new(0, 0, 10)), ("LeftBrow", new(0, 0, -10))),
            }),
            ["torvik"] = () => Render(("Cocoa", "ThirdEye", "Whiskers", "KnightArmor", "Crown", ""), new()
            {
                Yaw = 14, LookAtHeight = 1.45f,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(-2, 0, -6)), ("RightArm", new(0, -30, 62)),
                    ("RightForearm", new(0, -10, 20)), ("RightBrow", new(0, 0, -16)), ("LeftBrow", new(0, 0, 16))),
            }),
            ["torvik-leaning"] = () => Render(("Cocoa", "ThirdEye", "Whiskers", "KnightArmor", "Crown", ""), new()
            {
                Yaw = -8, CameraDistance = 4.3f, LookAtHeight = 1.55f, CameraPitch = 8,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(-2, 0, 7)), ("RightArm", new(0, -20, -8)),
                    ("LeftArm", new(0, 20, 8)), ("RightBrow", new(0, 0, -16)), ("LeftBrow", new(0, 0, 16))),
            }),
            ["tinker"] = () => Render(("Patchwork", "Wink", "TongueOut", "Overalls", "", ""), Pose.Greeting with
            {
                Yaw = 14,
                CameraDistance = 5.3f,
                Props = [new("spanner", new(0.86f, 1.45f, 0.42f), Angles: new(0, 180, 20), Size: 0.95f, "#9FD0F0")],
            }),
            ["smith"] = () => Render(("Storm", "Focused", "Grin", "Apron", "Headband", ""), new()
            {
                Mood = Mood.Effort, Yaw = 20, CameraDistance = 4.9f, LookAtHeight = 1.45f, CameraPitch = -2,
                FieldOfView = 40, Tilt = 3,
                BoneScales = new Dictionary<string, float> { ["LeftPaw"] = 1.15f },
                BoneAngles = Pose.CreateBoneAngles(("LeftArm", new(0, 24, -92)), ("LeftForearm", new(0, 0, -20)),
                    ("RightArm", new(0, -60, 20)), ("RightForearm", new(0, -50, 10)),
                    ("Head", new(6, 6, -6)), ("Chest", new(0, 6, -4))),
                Props = [new("*hammer", new(-0.62f, 1.42f, 0.16f), Angles: new(0, -10, -24), Size: 1.05f, Color: "")],
            }),
            ["leaver"] = () => Render(("Caramel", "Puppy", "Pout", "", "", "Scarf"), new()
            {
                Mood = Mood.Sad, Yaw = 12, CameraDistance = 5.5f, LookAtHeight = 1.6f, CameraPitch = 4,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(6, 0, -8)), ("RightArm", new(0, -40, 52)),
                    ("RightForearm", new(0, -10, 50))),
                Props = [new("bindle", new(0.84f, 1.66f, -0.1f), Angles: new(0, 180, 0), Size: 1.2f, "#E8A050")],
            }),
            ["postman"] = () => Render(("Midnight", "Bright", "Grin", "SailorSuit", "FeatherCap", ""),
                Pose.Greeting with
                {
                    Yaw = 16,
                    CameraDistance = 5,
                    LookAtHeight = 1.45f,
                    Props =
                    [
                        new("envelope", new(0.86f, 1.5f, 0.42f), Angles: new(0, 190, 10), Size: 0.72f, "#FFF0CF"),
                    ],
                }),
            ["emote-Greeting"] = () => Render(("Caramel", "Bright", "Grin", "Gi", "Headband", ""),
                Pose.Greeting with { Yaw = 8, CameraDistance = 3.7f, LookAtHeight = 1.5f }),
            ["emote-WellPlayed"] = () => Render(("Golden", "Wink", "Grin", "Tracksuit", "Headband", ""),
                Pose.Cheering with { Mood = Mood.Joy, Yaw = -8, CameraDistance = 4.1f, LookAtHeight = 1.4f }),
            ["emote-Thanks"] = () => Render(("Snow", "Puppy", "Grin", "Hoodie", "FlowerCrown", ""), new()
            {
                Yaw = 6, CameraDistance = 3.6f, LookAtHeight = 1.45f, CameraPitch = 6,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(-10, 0, 8)), ("RightArm", new(0, -62, -6)),
                    ("LeftArm", new(0, 62, 6)), ("RightForearm", new(0, -50, 20)), ("LeftForearm", new(0, 50, -20))),
            }),
            ["emote-Wow"] = () => Render(("Ginger", "Starry", "TongueOut", "SailorSuit", "PartyHat", ""),
                Pose.Cheering with { Yaw = 4, CameraDistance = 4.1f, LookAtHeight = 1.5f }),
            ["emote-Oops"] = () => Render(("Spotted", "Puppy", "Pout", "Overalls", "Beanie", ""), new()
            {
                Yaw = -12, CameraDistance = 3.6f, LookAtHeight = 1.5f,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(-6, 0, 12)), ("RightArm", new(0, -40, 52)),
                    ("RightForearm", new(0, -10, 66))),
            }),
            ["emote-Threaten"] = () => Render(("Tiger", "Fierce", "Fangs", "Apron", "PotLid", "BoneNecklace"), new()
            {
                Mood = Mood.Shouting, Yaw = -10, CameraDistance = 3.4f, LookAtHeight = 1.3f, CameraPitch = -6,
                FieldOfView = 40,
                BoneScales = new Dictionary<string, float> { ["RightForearm"] = 1.25f },
                BoneAngles = Pose.CreateBoneAngles(("Head", new(6, 0, 5)), ("RightArm", new(0, -50, 34)),
                    ("RightForearm", new(0, -16, 40)), ("RightBrow", new(0, 0, 10)), ("LeftBrow", new(0, 0, -10))),
            }),
            ["face"] = () => Render(("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"), Pose.CloseUp),
            ["shopkeeper"] = () => Render(("Golden", "Bright", "Grin", "Apron", "StrawHat", "Bandana"), new()
            {
                CameraDistance = 3.9f, LookAtHeight = 1.28f, FieldOfView = 33,
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -30, 72)), ("RightForearm", new(0, -10, 24)),
                    ("LeftArm", new(0, 50, -10)), ("LeftForearm", new(0, 50, -10)), ("Head", new(-2, 0, 7))),
            }),
            ["pack-kicker"] = () => Render(("Caramel", "Focused", "Grin", "Gi", "Headband", ""), new()
            {
                Mood = Mood.Shouting, Yaw = -26, CameraDistance = 2.8f, LookAtHeight = 1, CameraPitch = -8,
                Tilt = -8, FieldOfView = 54,
                BoneScales = new Dictionary<string, float> { ["RightLeg"] = 1.5f },
                BoneAngles = Pose.CreateBoneAngles(("RightLeg", new(-80, 0, 10)), ("Spine", new(-12, 10, 0)),
                    ("Head", new(12, 8, 0)), ("LeftArm", new(0, 30, -60)), ("RightArm", new(0, 30, 50))),
            }),
            // The shinobi on rare card packs.
            ["pack-shadow"] = () => Render(("Storm", "Fierce", "Smirk", "ShinobiSuit", "", ""), new()
            {
                Yaw = 18, CameraDistance = 2.8f, LookAtHeight = 1.1f, CameraPitch = -10,
                Tilt = -6, FieldOfView = 54,
                BoneScales = new Dictionary<string, float> { ["LeftPaw"] = 1.5f },
                BoneAngles = Pose.CreateBoneAngles(("LeftArm", new(0, 88, -22)), ("RightArm", new(0, -40, 50)),
                    ("RightForearm", new(0, -50, 40)), ("Head", new(8, 0, -4))),
            }),
            ["pack-king"] = () => Render(("Golden", "Starry", "Grin", "SamuraiArmor", "Crown", ""), new()
            {
                Yaw = -12, CameraDistance = 3, LookAtHeight = 1.28f, CameraPitch = -10,
                Tilt = 4, FieldOfView = 50,
                BoneScales = new Dictionary<string, float> { ["RightPaw"] = 1.25f },
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -30, 74)), ("RightForearm", new(0, -10, 20)),
                    ("LeftArm", new(0, 70, -20)), ("LeftForearm", new(0, 30, 0)), ("Head", new(4, 0, 6))),
            }),
            ["dumpling"] = () => Render(PictureRenderer.ExtrudeIcon("dumpling-bao", "#FFE6BC"),
                new() { Yaw = 26, CameraDistance = 2.35f, LookAtHeight = 0 }),
            ["wizard"] = () => Render(("Ginger", "Bright", "Grin", "WizardRobe", "FeatherCap", "Scarf"), new()
            {
                Yaw = 17, LookAtHeight = 1.58f, FieldOfView = 32,
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -20, -8)), ("LeftArm", new(0, 20, 8)),
                    ("Head", new(8, 0, -6))),
            }),
            // The running Korvu on the loading screen.
            ["late"] = () => Render(("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"), new()
            {
                Yaw = -46, CameraDistance = 5.3f, LookAtHeight = 1.05f, CameraPitch = -4,
                FieldOfView = 32, Tilt = -10,
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -60, 30)), ("LeftArm", new(0, -50, -20)),
                    ("RightForearm", new(0, -40, 30)), ("Spine", new(-12, 0, 0)), ("LeftLeg", new(-58, 0, 0)),
                    ("RightLeg", new(44, 0, 0))),
                BoneScales = new Dictionary<string, float> { ["LeftLeg"] = 1.3f, ["RightLeg"] = 1.3f },
            }),
            ["thinker"] = () => Render(("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"), new()
            {
                Yaw = -30, CameraDistance = 4.6f, CameraPitch = 4,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(-12, 0, -9)), ("RightArm", new(0, -56, 26)),
                    ("RightForearm", new(0, -40, 66)), ("LeftArm", new(0, 30, -8))),
            }),
            ["peeper"] = () => Render(("Midnight", "Fierce", "Smirk", "SamuraiArmor", "", ""), new()
            {
                Yaw = 14, CameraDistance = 4.4f, LookAtHeight = 1.5f, CameraPitch = 8,
                BoneAngles = Pose.CreateBoneAngles(("Head", new(10, 0, 8)), ("RightArm", new(0, -20, -8)),
                    ("LeftArm", new(0, 20, 8))),
            }),
            ["anvil"] = () => Render(SharedPropModels.Anvil(),
                new() { Yaw = 14, CameraDistance = 6, LookAtHeight = 0.55f, CameraPitch = 9, FieldOfView = 26 }),
            ["drum"] = () => Render(SharedPropModels.Drum(),
                new() { Yaw = 24, CameraDistance = 4.6f, LookAtHeight = 0.7f, CameraPitch = 8, FieldOfView = 28 }),
            ["lute"] = () => Render(SharedPropModels.Lute(),
                new()
                {
                    Yaw = 16, Tilt = -20, CameraDistance = 4.6f, LookAtHeight = 0.9f, CameraPitch = 8,
                    FieldOfView = 28,
                }),
            ["bell"] = () => Render(SharedPropModels.Bell(),
                new()
                {
                    Yaw = 14, Tilt = 8, CameraDistance = 4.6f, LookAtHeight = 0.65f, CameraPitch = 8,
                    FieldOfView = 28,
                }),
            ["teapot"] = () => Render(PictureRenderer.ExtrudeIcon("teapot", "#FF8A6A"),
                new() { Yaw = 26, CameraDistance = 2.35f, LookAtHeight = 0 }),
        };

    /// <summary>The index is the master's position in the table of masters.</summary>
    public static string GetMasterPictureName(int index) => $"master-{index}";

    /// <summary>
    /// Yields one entry per master, named by its position from 0, so the first is "master-0".
    /// Inserting or reordering rows in the table therefore moves the names to other masters, and
    /// code that looks up a picture should get the name from GetMasterPictureName with the current
    /// index. Select is lazy, but All spreads the sequence at once, so the whole table is walked
    /// during initialisation.
    /// </summary>
    static IEnumerable<KeyValuePair<string, Func<Task<SkiaSharp.SKImage>>>> GetMasterPictures() =>
        GameTables.Shipped.Masters.allLocalMasterData.Select(static (master, index) =>
        {
            // The look is derived here, outside the returned function, so it is worked out once
            // for each master while All is being built. A failure for a single master would
            // therefore stop the whole dictionary from being created, not just spoil that master's
            // picture.
            var look = new Korvu_LocalData(new KorvuAIData(master, GameTables.Shipped.CardSets));
            // Only the rendering is put off until the function is called. Each function keeps the
            // look of its own master, and they all share Pose.CloseUp, the pose that the "face"
            // entry also uses, so a change to that pose alters all of these portraits together.
            return KeyValuePair.Create(GetMasterPictureName(index),
                () => PictureRenderer.RenderCroppedKorvu(look, Pose.CloseUp));
        });

    /// <summary>
    /// Yields two pictures for each row of the table, one with the pose as written and one with the
    /// row's mood added. The three rows thus give six entries, for example "friend-caramel" and
    /// "friend-caramel-Joy". The mood is part of the name, so changing the mood of a row also
    /// renames its second picture, and whoever asks for the old name no longer finds it.
    /// </summary>
    static IEnumerable<KeyValuePair<string, Func<Task<SkiaSharp.SKImage>>>> GetSplashScreenPictures()
    {
        // Holds the camera settings that the friends have in common. Each row copies it and
        // changes only the turn of the body and the bones, so all six pictures are taken from the
        // same distance, height and pitch. Setting one of those three in a single row would make
        // that friend appear at another size or angle than the others.
        var wholeBodyPose = new Pose { CameraDistance = 5.6f, LookAtHeight = 1.2f, CameraPitch = 4 };
        // Each row holds the name, the six traits in the order of TraitNames, the pose and the
        // mood. The bone angles of the two sides take opposite signs in the second and third
        // number: caramel's legs use (0, 10, 14) and (0, -10, -14) for an even stance. Rows that
        // lean or step, such as snow, break that balance on purpose by giving each side its own
        // numbers.
        foreach (var (name, traits, pose, mood) in new (string, TraitNames, Pose, Mood)[]
        {
            ("caramel", ("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"), wholeBodyPose with
            {
                Yaw = 4,
                BoneAngles = Pose.CreateBoneAngles(("RightArm", new(0, -40, 35)), ("RightForearm", new(0, -30, 50)),
                    ("LeftArm", new(0, 36, -10)), ("LeftForearm", new(0, 66, -40)),
                    ("RightLeg", new(0, 10, 14)), ("LeftLeg", new(0, -10, -14)), ("RightFoot", new(0, 0, -14)),
                    ("LeftFoot", new(0, 0, 14)), ("Spine", new(0, -10, 0)), ("Head", new(-6, 6, 7))),
            }, Mood.Joy),
            ("snow", ("Snow", "Fierce", "Smirk", "ShinobiSuit", "", "Medal"), wholeBodyPose with
            {
                Yaw = 30,
                BoneAngles = Pose.CreateBoneAngles(("RightLeg", new(20, 20, 26)), ("LeftLeg", new(-18, -24, -28)),
                    ("RightFoot", new(-20, 0, -24)), ("LeftFoot", new(16, 0, 26)),
                    ("Spine", new(7, 0, 0)), ("Chest", new(0, 0, 8)), ("RightArm", new(0, -20, 14)),
                    ("RightForearm", new(0, -70, 50)), ("LeftArm", new(0, 24, -24)),
                    ("LeftForearm", new(0, 20, -34)), ("Head", new(2, -40, -4))),
            }, Mood.Effort),
            ("ginger", ("Ginger", "Puppy", "TongueOut", "Hoodie", "Beanie", ""), wholeBodyPose with
            {
                Yaw = -14, BoneScales = new Dictionary<string, float> { ["LeftArm"] = 1.25f },
                BoneAngles = Pose.CreateBoneAngles(("LeftArm", new(0, -6, -74)), ("LeftForearm", new(0, 0, -12)),
                    ("RightArm", new(0, -28, -20)), ("RightForearm", new(0, -50, 30)),
                    ("Spine", new(0, 0, 7)), ("Head", new(-4, 0, 8)), ("RightLeg", new(0, 10, 10)),
                    ("LeftLeg", new(0, -10, -8))),
            }, Mood.Joy),
        })
        {
            // The rows set no mood in their pose, so this picture keeps the one that Pose has by
            // default. The loop variables are new in each round, so each function holds on to its
            // own traits and pose although it runs long after the loop has ended.
            yield return new("friend-" + name, () => Render(traits, pose));
            // The with expression makes a copy, so the pose of the plain picture above is left as
            // it was. The two pictures of a friend differ in nothing but the mood, which lets one
            // stand in for the other with the same body position.
            yield return new($"friend-{name}-{mood}", () => Render(traits, pose with { Mood = mood }));
        }
    }

    /// <summary>
    /// All chest pictures use this one camera, so only the mesh differs between rarities and
    /// between open and closed. The mesh is built inside the call, which means that a chest costs
    /// nothing until its picture is asked for. A change to the pose here affects all eight chest
    /// entries.
    /// </summary>
    static Task<SkiaSharp.SKImage> RenderChest(ChestRarityEnum rarity, bool isOpen) =>
        Render(ChestModel.CreateWholeChest(rarity, isOpen),
            new() { Yaw = 22, CameraDistance = 4.7f, LookAtHeight = 0.65f, CameraPitch = 11, FieldOfView = 27 });

    /// <summary>
    /// A bone passes its scale on to the bones below it, so the head ends up at 0.01 × 100 = 1. The
    /// two numbers have to stay reciprocal: hips of 0.02 would need a head of 50. The head's
    /// distance from the hips shrinks to a hundredth as well, so it sinks almost onto them, and
    /// that is why the camera aims at a height of only 1.1. With isAsleep, four more scales are
    /// added, one eye and one lid for each side.
    /// </summary>
    static Task<SkiaSharp.SKImage> RenderHead(string fur, string eyes, string mouth, bool isAsleep = false)
    {
        // Makes the body too small to be visible. The head keeps its size.
        var boneScales = new Dictionary<string, float> { ["Hips"] = 0.01f, ["Head"] = 100 };
        // Hides the open eyes and shows the closed ones, which are hidden by default.
        if (isAsleep)
            foreach (var side in (ReadOnlySpan<string>)["Left", "Right"])
                (boneScales[side + "Eye"], boneScales[side + "Lid"]) = (0.001f, 1);
        // Clothes, headwear and accessory are passed as empty strings, so the caller chooses only
        // the fur, eyes and mouth. The trait for the eyes is still needed for a sleeping head,
        // because the lids are changed through bone scales and not through a trait.
        return Render((fur, eyes, mouth, "", "", ""),
            new() { Yaw = 14, CameraDistance = 3.8f, LookAtHeight = 1.1f, FieldOfView = 42, BoneScales = boneScales });
    }

    /// <summary>
    /// Copies the trait tuple into a fresh look for each call. Callers fill the tuple by position,
    /// and since all six elements are strings, the compiler does not notice when two are swapped: a
    /// mouth in second place would be used as eyes. Keep the order fur, eyes, mouth, clothes,
    /// headwear, accessory, and when TraitNames gains an element, assign it here too. The type of
    /// the first argument decides between this overload and the one for meshes.
    /// </summary>
    static Task<SkiaSharp.SKImage> Render(TraitNames traits, Pose pose) =>
        PictureRenderer.RenderCroppedKorvu(new Korvu_LocalData
        {
            fur = traits.Fur, eyes = traits.Eyes, mouth = traits.Mouth,
            clothes = traits.Clothes, headwear = traits.Headwear, accessory = traits.Accessory,
        }, pose);

    /// <summary>
    /// Serves chests, shared props and extruded icons. Meshes are rendered synchronously, and the
    /// finished image is wrapped in a completed task only so that it fits the same function type as
    /// the characters. The work is therefore done on the calling thread before the task is
    /// returned, and an error is thrown by the call itself instead of being stored in the task.
    /// </summary>
    static Task<SkiaSharp.SKImage> Render(Mesh mesh, Pose pose) =>
        Task.FromResult(PictureRenderer.RenderCroppedMesh(mesh, pose));
}
