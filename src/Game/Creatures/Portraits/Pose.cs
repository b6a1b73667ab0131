namespace Korvu.Game.Creatures.Portraits;

/// <summary>The pose of a Korvu or an object in a picture, and the position of the camera.</summary>
public sealed record Pose
{
    /// <summary>How far the Korvu turns to the left side of the picture, in degrees.</summary>
    public float Yaw { get; init; } = -16;

    public float CameraDistance { get; init; } = 4.5f;

    public float LookAtHeight { get; init; } = 1.35f;

    /// <summary>How far the camera looks down, in degrees.</summary>
    public float CameraPitch { get; init; }

    /// <summary>
    /// The tilt in the picture, in degrees: clockwise for a Korvu, but anticlockwise for an object that
    /// <see cref="PictureRenderer.RenderCroppedMesh"/> draws.
    /// </summary>
    public float Tilt { get; init; }

    public float FieldOfView { get; init; } = 30;

    public IReadOnlyDictionary<string, Vector3> BoneAngles { get; init; } = new Dictionary<string, Vector3>();

    public IReadOnlyDictionary<string, float> BoneScales { get; init; } = new Dictionary<string, float>();

    public Mood Mood { get; init; }

    public IReadOnlyList<Prop> Props { get; init; } = [];

    public Pose WithWholeBodyInView() => this with { CameraDistance = 6.4f, LookAtHeight = 1.25f };

    public static readonly Pose Relaxed = new() { BoneAngles = CreateBoneAngles(("Head", new(0, 0, 6))) };

    public static readonly Pose Greeting = new()
    {
        BoneAngles = CreateBoneAngles(("RightArm", new(0, -30, 62)), ("RightForearm", new(0, -10, 20)),
            ("Head", new(0, 0, 7))),
    };

    public static readonly Pose Cheering = new()
    {
        BoneAngles = CreateBoneAngles(("RightArm", new(0, -2, 74)), ("LeftArm", new(0, 2, -74)),
            ("RightForearm", new(0, 0, 14)), ("LeftForearm", new(0, 0, -14)), ("Head", new(-6, 0, 5))),
        BoneScales = new Dictionary<string, float> { ["RightArm"] = 1.2f, ["LeftArm"] = 1.2f },
    };

    public static readonly Pose CloseUp = new()
    {
        Yaw = -12, CameraDistance = 3.4f, LookAtHeight = 1.5f, BoneAngles = CreateBoneAngles(("Head", new(0, 0, 5))),
    };

    public static Dictionary<string, Vector3> CreateBoneAngles(
        params ReadOnlySpan<(string Bone, Vector3 Angles)> bones)
    {
        var anglesByBone = new Dictionary<string, Vector3>();
        foreach (var (bone, angles) in bones)
            anglesByBone[bone] = angles;
        return anglesByBone;
    }
}
