/*
 * Holds the named stances, each a camera view, bone angles and props tied to bones, and can flip a
 * stance from left to right. The table All is filled once, through Create or through
 * CreateWithPropOnRightOfPicture, which calls Create and then flips the result if the first prop
 * would be on the wrong side. Mirrored does the flip for that method and for outside callers, with
 * GetOppositeBone to swap the names of paired bones. Stances are changed by making new records, so
 * the shared entries of the table stay as they are.
 */
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.Cards.Pictures;

/// <summary>The pose of a Korvu in a card's picture, and the places of the props around the Korvu.</summary>
sealed record Stance(Pose Pose, params PropPlacement[] PropPlacements)
{
    /// <summary>
    /// Must stay above All: static initialisers run in the order of the text, and All would
    /// otherwise find null here and fail on the first "with". Entries copy this pose and replace
    /// single values, so a change here reaches only the stances that don't set that value
    /// themselves. CameraDistance, for example, is replaced by "Lift", "Kick" and "Punch" alone.
    /// </summary>
    static readonly Pose DefaultPose = new()
    {
        Yaw = -14, CameraDistance = 5.9f, LookAtHeight = 1.42f, CameraPitch = 6,
    };

    /// <summary>
    /// The first placement of an entry is its main prop, so the order matters. "Hang" has a single
    /// placement, so readers can't count on a second. Entries may be stored flipped: "Raise" is
    /// written with its prop at RightPaw and x 0.26, but is kept with LeftPaw, x -0.26 and a yaw of
    /// 14 instead of -14. The same happens to "Shoulder", "Jump", "Dance" and "Fall", so an edit to
    /// RightArm there moves the left arm in the unmirrored stance. "Think", "Bow" and "Hang"
    /// already have a negative x and stay as written.
    /// </summary>
    public static IReadOnlyDictionary<string, Stance> All { get; } = new Dictionary<string, Stance>
    {
        ["Raise"] = CreateWithPropOnRightOfPicture(DefaultPose,
            [("RightArm", new(0, -30, 62)), ("RightForearm", new(0, -10, 20)), ("LeftArm", new(0, 30, 10)),
                ("Head", new(0, 0, 7))],
            new("RightPaw", new(0.26f, 0.3f, 0.1f), 1.05f, 14), new("LeftPaw", new(-0.1f, 0.16f, 0.16f), 0.8f, -10)),
        ["Hold"] = Create(DefaultPose with { Yaw = 12 },
            [("RightArm", new(0, -56, 20)), ("LeftArm", new(0, 56, -20)), ("RightForearm", new(0, -46, 12)),
                ("LeftForearm", new(0, 46, -12)), ("Head", new(-4, 0, -6))],
            new("Chest", new(0, 0.2f, 0.6f), 1.05f, -8), new("Chest", new(-0.75f, 0.42f, 0.2f), 0.7f, 12)),
        ["Lift"] = Create(DefaultPose with
        {
            LookAtHeight = 1.62f,
            CameraDistance = 6.3f,
        }, [("RightArm", new(0, -34, 60)), ("LeftArm", new(0, 34, -60)), ("RightForearm", new(0, -10, 30)),
            ("LeftForearm", new(0, 10, -30)), ("Head", new(-4, 0, 4))],
            new("Head", new(0, 1.28f, 0), 1.15f, 6), new("Head", new(-0.75f, 0.9f, 0.1f), 0.7f, -16)),
        ["Shoulder"] = CreateWithPropOnRightOfPicture(DefaultPose with { Yaw = -20 },
            [("RightArm", new(0, -30, 48)), ("RightForearm", new(0, -10, 50)), ("LeftArm", new(0, 40, -12)),
                ("Head", new(2, 0, -6))],
            new("RightPaw", new(0.34f, 0.3f, 0.1f), 1.4f, 24), new("LeftPaw", new(0, 0.1f, 0.1f), 0.7f, 0)),
        ["Throw"] = Create(DefaultPose with
        {
            Yaw = 22,
            Tilt = 4,
        },
        [("RightArm", new(0, 40, 55)), ("RightForearm", new(0, 30, 30)), ("LeftArm", new(0, 70, -20)),
            ("LeftForearm", new(0, 10, 0)), ("Spine", new(-6, -14, 0)), ("Head", new(4, 8, 0)),
            ("LeftLeg", new(-30, 0, 0))],
            new("LeftPaw", new(-0.3f, 0.38f, 0.5f), 1, -18), new("RightPaw", new(0.05f, 0.2f, 0), 0.7f, 10)),
        ["Kick"] = Create(DefaultPose with
        {
            Yaw = -30,
            CameraDistance = 4.6f,
            LookAtHeight = 1.2f,
            CameraPitch = 0,
            FieldOfView = 40,
            Tilt = -8,
        }, [("RightLeg", new(-82, 0, 8)), ("RightFoot", new(-12, 0, 0)), ("Spine", new(-14, 10, 0)),
            ("Head", new(10, 10, 0)), ("LeftArm", new(0, 30, -60)), ("RightArm", new(0, -30, 50))],
            new("RightFoot", new(0.28f, 0.3f, 0.5f), 0.8f, 16), new("LeftPaw", new(0, 0.2f, 0), 0.6f, 0)) with
        { EnlargedBone = "RightLeg" },
        ["Punch"] = Create(DefaultPose with
        {
            Yaw = -16,
            CameraDistance = 4.3f,
            CameraPitch = 2,
            FieldOfView = 41,
        }, [("RightArm", new(0, -78, 8)), ("RightForearm", new(0, -14, 0)), ("LeftArm", new(0, 20, 8)),
            ("LeftForearm", new(0, 70, -50)), ("Spine", new(0, 12, 0)), ("Head", new(6, 0, 5))],
            new("RightPaw", new(0.12f, 0.24f, 0.34f), 0.85f, 10), new("LeftPaw", new(0, 0.16f, 0.1f), 0.6f, 0)) with
        { EnlargedBone = "RightPaw" },
        ["Jump"] = CreateWithPropOnRightOfPicture(DefaultPose with
        {
            LookAtHeight = 1.25f,
            Tilt = -7,
        },
        [("RightArm", new(0, -30, 80)), ("LeftArm", new(0, 30, -80)), ("RightForearm", new(0, -10, 25)),
            ("LeftForearm", new(0, 10, -25)), ("RightLeg", new(-62, 0, 16)), ("LeftLeg", new(34, 0, -14)),
            ("Head", new(-8, 0, 5))],
            new("RightPaw", new(0.28f, 0.34f, 0.08f), 0.95f, 12), new("LeftPaw", new(-0.1f, 0.26f, 0), 0.75f, -12)),
        ["Run"] = Create(DefaultPose with
        {
            Yaw = -52,
            LookAtHeight = 1.36f,
            Tilt = -7,
        },
        [("RightArm", new(0, -70, 10)), ("LeftArm", new(0, -50, -10)), ("RightForearm", new(0, -60, 20)),
            ("LeftForearm", new(0, -30, 0)), ("Spine", new(10, 0, 0)), ("Head", new(-4, 30, 0)),
            ("LeftLeg", new(-62, 0, 0)), ("RightLeg", new(48, 0, 0))],
            new("RightPaw", new(0.1f, 0.3f, 0.2f), 0.95f, 10), new("Chest", new(0, 0.1f, -0.8f), 0.7f, 0)),
        ["Sit"] = Create(DefaultPose with
        {
            LookAtHeight = 1.5f,
            Yaw = 18,
        }, [("RightLeg", new(-80, -14, 0)), ("LeftLeg", new(-80, 14, 0)), ("RightArm", new(0, -30, 10)),
            ("LeftArm", new(0, 30, -10)), ("Head", new(-4, 0, 9))],
            new("Hips", new(0.66f, 0.44f, 0.5f), 0.95f, 8), new("Hips", new(-0.76f, 0.4f, 0.3f), 0.7f, -8)),
        ["Sleep"] = Create(DefaultPose with
        {
            Yaw = 16,
            LookAtHeight = 1.38f,
        }, [("Head", new(16, 0, 20)), ("Spine", new(6, 0, 5)), ("RightArm", new(0, -50, 0)),
            ("LeftArm", new(0, 50, 0)), ("RightForearm", new(0, -50, 0)), ("LeftForearm", new(0, 50, 0))],
            new("Chest", new(0.1f, 0.04f, 0.56f), 0.95f, 6), new("Head", new(0.6f, 1.05f, 0), 0.6f, 10)),
        ["Sneak"] = Create(DefaultPose with
        {
            Yaw = -36,
            LookAtHeight = 1.4f,
        },
        [("Spine", new(16, 0, 0)), ("Head", new(-6, 24, 6)), ("RightArm", new(0, -62, 26)),
            ("LeftArm", new(0, 62, -26)), ("RightForearm", new(0, -30, 30)), ("LeftForearm", new(0, 30, -30)),
            ("RightLeg", new(-30, 0, 0))],
            new("RightPaw", new(0.1f, 0.26f, 0.24f), 0.95f, 10), new("Chest", new(0, 0.1f, -0.7f), 1, 0)),
        ["Bow"] = CreateWithPropOnRightOfPicture(DefaultPose with
        {
            Yaw = -30,
            LookAtHeight = 1.36f,
        }, [("Spine", new(26, 0, 0)), ("Head", new(-8, 10, 8)), ("RightArm", new(0, -70, -6)),
            ("LeftArm", new(0, 70, 6)), ("RightForearm", new(0, -40, 0)), ("LeftForearm", new(0, 40, 0))],
            new("Chest", new(-0.2f, 0.06f, 0.9f), 0.95f, 0), new("Head", new(-0.7f, 0.9f, 0), 0.7f, 0)),
        ["Think"] = CreateWithPropOnRightOfPicture(DefaultPose with { Yaw = 14 },
            [("RightArm", new(0, -50, 40)), ("RightForearm", new(0, -20, 74)), ("LeftArm", new(0, 60, 0)),
                ("LeftForearm", new(0, 50, 0)), ("Head", new(-4, 0, -9))],
            new("Head", new(-0.78f, 0.98f, 0), 0.8f, -8), new("LeftPaw", new(0, 0.1f, 0.1f), 0.6f, 0)),
        ["Shrug"] = Create(DefaultPose, [("RightArm", new(0, -30, 16)), ("LeftArm", new(0, 30, -16)),
            ("RightForearm", new(0, -10, 66)), ("LeftForearm", new(0, 10, -66)), ("Head", new(0, 0, 12))],
            new("RightPaw", new(0.12f, 0.3f, 0.06f), 0.78f, 8), new("LeftPaw", new(-0.12f, 0.3f, 0.06f), 0.78f, -8)),
        ["Hug"] = Create(DefaultPose with { Yaw = 10 },
            [("RightArm", new(0, -70, 26)), ("LeftArm", new(0, 70, -26)), ("RightForearm", new(0, -34, 0)),
                ("LeftForearm", new(0, 34, 0)), ("Head", new(-6, 0, -10))],
            new("Chest", new(0, 0.08f, 0.54f), 1.12f, -6), new("Head", new(0.74f, 0.8f, 0), 0.5f, 10)),
        ["Peek"] = Create(DefaultPose with { Yaw = -8 },
            [("RightArm", new(0, -50, 50)), ("LeftArm", new(0, 50, -50)), ("RightForearm", new(0, -30, 40)),
                ("LeftForearm", new(0, 30, -40)), ("Head", new(-4, 0, 9))],
            new("Chest", new(0, 0.05f, 0.74f), 1.3f, 0), new("Head", new(-0.7f, 0.95f, 0), 0.6f, 0)),
        ["Wear"] = Create(DefaultPose with { LookAtHeight = 1.5f },
            [("RightArm", new(0, -30, 10)), ("LeftArm", new(0, 30, -10)), ("RightForearm", new(0, -80, 0)),
                ("LeftForearm", new(0, 80, 0)), ("Head", new(0, 0, 6))],
            new("Hat", new(0, 0.24f, 0.12f), 0.95f, -6), new("Chest", new(0, -0.05f, 0.56f), 0.7f, 0)),
        ["Dance"] = CreateWithPropOnRightOfPicture(DefaultPose with { Tilt = 5 },
            [("RightArm", new(0, -30, 50)), ("RightForearm", new(0, -10, 40)), ("LeftArm", new(0, 50, -18)),
                ("LeftForearm", new(0, 40, -30)), ("Spine", new(0, 0, 9)), ("Head", new(0, 0, -13)),
                ("LeftLeg", new(-46, 0, -18))],
            new("RightPaw", new(0.32f, 0.28f, 0.1f), 0.95f, 16), new("LeftPaw", new(-0.05f, 0.16f, 0.14f), 0.8f, -12)),
        ["Fall"] = CreateWithPropOnRightOfPicture(DefaultPose with
        {
            Tilt = 20,
            LookAtHeight = 1.3f,
            Yaw = -26,
        },
        [("RightArm", new(0, -30, 84)), ("LeftArm", new(0, 30, -84)), ("RightForearm", new(0, 0, 30)),
            ("LeftForearm", new(0, 0, -30)), ("RightLeg", new(-74, 0, 12)), ("LeftLeg", new(-40, 0, -12)),
            ("Spine", new(-10, 0, 0)), ("Head", new(-10, 0, 0))],
            new("Head", new(0.86f, 0.8f, 0.2f), 0.85f, 16), new("LeftFoot", new(0, 0, 0.3f), 0.7f, 0)),
        ["Hang"] = CreateWithPropOnRightOfPicture(DefaultPose with
        {
            Tilt = 176,
            LookAtHeight = 0.78f,
        }, [("RightArm", new(0, -30, 64)), ("LeftArm", new(0, 30, -64)), ("RightForearm", new(0, 0, 24)),
            ("LeftForearm", new(0, 0, -24)), ("Head", new(0, 0, 8))],
            new PropPlacement("LeftPaw", new(-0.1f, 0.2f, 0.1f), 0.8f, 170)),
        ["Ride"] = Create(DefaultPose with
        {
            LookAtHeight = 1.26f,
            Yaw = -24,
        }, [("RightLeg", new(-62, -20, 0)), ("LeftLeg", new(-62, 20, 0)), ("RightArm", new(0, -30, 76)),
            ("LeftArm", new(0, 60, -14)), ("Head", new(-4, 0, 6))],
            new("Hips", new(0, 0.3f, 0.5f), 1.35f, 0), new("RightPaw", new(0.05f, 0.24f, 0), 0.7f, 10)),
        ["Meditate"] = Create(DefaultPose with
        {
            LookAtHeight = 1.4f,
            Yaw = -6,
        },
        [("RightLeg", new(-72, -34, 0)), ("LeftLeg", new(-72, 34, 0)), ("RightArm", new(0, -46, 4)),
            ("LeftArm", new(0, 46, -4)), ("RightForearm", new(0, -60, 8)), ("LeftForearm", new(0, 60, -8)),
            ("Head", new(2, 0, 0))],
            new("Head", new(0, 1.17f, 0), 0.75f, 0), new("Hips", new(-0.85f, 0, 0.3f), 0.7f, 0)),
        ["Guard"] = Create(DefaultPose with
        {
            Yaw = -10,
            CameraPitch = 0,
        },
        [("RightArm", new(0, -40, 22)), ("LeftArm", new(0, 40, -22)), ("RightForearm", new(0, -60, 50)),
            ("LeftForearm", new(0, 60, -50)), ("Head", new(6, 0, 0)), ("RightLeg", new(0, 0, 14)),
            ("LeftLeg", new(0, 0, -14))],
            new("Chest", new(0.44f, 0.14f, 0.54f), 1, 0), new("LeftPaw", new(-0.08f, 0.2f, 0.1f), 0.7f, -8)),
    };

    /// <summary>True if the card's cost would cover the first prop in the mirrored picture.</summary>
    public bool ForbidsRandomMirroring { get; init; }

    /// <summary>
    /// "Kick" sets "RightLeg" and "Punch" sets "RightPaw", with a "with" after Create, which takes
    /// no such argument. Mirrored swaps the side of this name too, so that it follows the limb:
    /// "Punch" gives "LeftPaw" when flipped.
    /// </summary>
    public string EnlargedBone { get; init; } = "";

    /// <summary>
    /// Reflects the stance in the plane x = 0. Such a mirror keeps turns about x and reverses those
    /// about y and z, while an offset changes only in x: RightArm (0, -30, 62) becomes LeftArm (0,
    /// 30, -62). The other camera values have no side and are kept by "with". The stance itself is
    /// built by its constructor, so a property added to Stance must also be copied in the last
    /// initialiser or flipping loses it. Flipping twice restores the values, but the records don't
    /// compare as equal, since arrays are compared by reference.
    /// </summary>
    public Stance Mirrored() => new(Pose with
    {
        Yaw = -Pose.Yaw,
        Tilt = -Pose.Tilt,
        BoneAngles = Pose.BoneAngles.ToDictionary(bone => GetOppositeBone(bone.Key),
            bone => bone.Value * new Vector3(1, -1, -1)),
    },
    [.. PropPlacements.Select(placement =>
        new PropPlacement(
            GetOppositeBone(placement.Bone), placement.Offset * new Vector3(-1, 1, 1), placement.Size,
            -placement.Tilt))])
    { EnlargedBone = GetOppositeBone(EnlargedBone), ForbidsRandomMirroring = ForbidsRandomMirroring };

    /// <summary>
    /// Needs at least one placement. An empty list would throw at placements[0], and since All
    /// calls this while the class is initialised, the whole type would become unusable. Only the
    /// first placement decides, by its own offset and not by where its bone is; the other props
    /// just follow the flip. An x of zero counts as acceptable and is not flipped.
    /// </summary>
    static Stance CreateWithPropOnRightOfPicture(Pose pose, (string, Vector3)[] boneAngles,
        params PropPlacement[] placements)
    {
        // The flag is set before the flip is chosen, so both outcomes carry it; Mirrored copies it
        // along. Without it, a later random flip could undo the choice made here.
        var stance = Create(pose, boneAngles, placements) with { ForbidsRandomMirroring = true };
        // Positive x is the left side of the picture, where the card's cost would cover the first prop.
        return placements[0].Offset.X > 0 ? stance.Mirrored() : stance;
    }

    /// <summary>
    /// Puts the bone angles into a copy of the pose, so DefaultPose can be passed in directly.
    /// Angles already in that pose are replaced, not merged. The order of the placements is kept.
    /// </summary>
    static Stance Create(Pose pose, (string, Vector3)[] boneAngles, params PropPlacement[] placements) =>
        new(pose with { BoneAngles = Pose.CreateBoneAngles(boneAngles) }, placements);

    /// <summary>
    /// Looks only at the start of the name and at exact case, so a paired bone must begin with its
    /// side to be swapped. "RightForearm" loses five letters and becomes "LeftForearm"; "LeftPaw"
    /// loses four and becomes "RightPaw". Names such as "Chest", "Head" or "Hat" come back
    /// unchanged. Applying it twice gives the first name again, so two different bones never end up
    /// under one key in Mirrored.
    /// </summary>
    static string GetOppositeBone(string bone) =>
        bone.StartsWith("Right", StringComparison.Ordinal) ? "Left" + bone[5..]
        : bone.StartsWith("Left", StringComparison.Ordinal) ? "Right" + bone[4..] : bone;
}

/// <summary>
/// Ties one prop to a bone. A positive x in Offset points to the left side of the picture, and
/// Mirrored negates it together with Tilt but leaves Size alone. In the table, sizes range from 0.5
/// for the second prop of "Hug" to 1.4 for the first of "Shoulder".
/// </summary>
sealed record PropPlacement(string Bone, Vector3 Offset, float Size, float Tilt);
