namespace Korvu.Game.Creatures.Portraits;

/// <summary>The pose of a creature in a picture, and the position of the camera.</summary>
public sealed record Pose
{
    /// <summary>How far the creature turns to its right, in degrees.</summary>
    public float Yaw { get; init; } = -16;

    /// <summary>The distance between the camera and the creature.</summary>
    public float Distance { get; init; } = 4.5f;

    /// <summary>How far the middle of the picture is above the creature's feet.</summary>
    public float Height { get; init; } = 1.35f;

    /// <summary>How far the camera looks down, in degrees.</summary>
    public float Pitch { get; init; }

    /// <summary>How far the camera tilts to its left, in degrees.</summary>
    public float Roll { get; init; }

    public float FieldOfView { get; init; } = 30;

    /// <summary>The rotations of individual bones.</summary>
    public IReadOnlyDictionary<string, Vector3> BoneAngles { get; init; } = new Dictionary<string, Vector3>();

    /// <summary>The scales of individual bones, for exaggerated proportions.</summary>
    public IReadOnlyDictionary<string, float> BoneScales { get; init; } = new Dictionary<string, float>();

    public Mood Mood { get; init; }

    public IReadOnlyList<Prop> Props { get; init; } = [];

    /// <summary>The same pose with the whole body visible.</summary>
    public Pose WithWholeBody() => this with { Distance = 6.4f, Height = 1.25f };

    /// <summary>A relaxed pose with a slightly tilted head.</summary>
    public static readonly Pose Relaxed = new() { BoneAngles = CreateBoneAngles(("Head", new(0, 0, 6))) };

    /// <summary>One paw is raised.</summary>
    public static readonly Pose Greeting = new()
    {
        BoneAngles = CreateBoneAngles(("RightArm", new(0, -30, 62)), ("RightForearm", new(0, -10, 20)),
            ("Head", new(0, 0, 7))),
    };

    /// <summary>Both paws are raised.</summary>
    public static readonly Pose Cheering = new()
    {
        BoneAngles = CreateBoneAngles(("RightArm", new(0, -2, 74)), ("LeftArm", new(0, 2, -74)),
            ("RightForearm", new(0, 0, 14)), ("LeftForearm", new(0, 0, -14)), ("Head", new(-6, 0, 5))),
        BoneScales = new Dictionary<string, float> { ["RightArm"] = 1.2f, ["LeftArm"] = 1.2f },
    };

    /// <summary>Both paws point forwards, as if holding something.</summary>
    public static readonly Pose Holding = new()
    {
        BoneAngles = CreateBoneAngles(("RightArm", new(0, -62, 8)), ("LeftArm", new(0, 62, -8)),
            ("RightForearm", new(0, -50, 10)), ("LeftForearm", new(0, 50, -10)), ("Head", new(-4, 0, -6))),
    };

    /// <summary>The picture shows only the face.</summary>
    public static readonly Pose Face = new()
    {
        Yaw = -12, Distance = 3.4f, Height = 1.5f, BoneAngles = CreateBoneAngles(("Head", new(0, 0, 5))),
    };

    public static Dictionary<string, Vector3> CreateBoneAngles(params ReadOnlySpan<(string Bone, Vector3 Angles)> bones)
    {
        var anglesByBone = new Dictionary<string, Vector3>();
        foreach (var (bone, angles) in bones)
            anglesByBone[bone] = angles;
        return anglesByBone;
    }
}
