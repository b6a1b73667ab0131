namespace Korvu.Game.Creatures.Portraits;

/// <summary>How a creature stands for a picture, and from where it is seen.</summary>
public sealed record Pose
{
    /// <summary>How far it turns to its right, in degrees.</summary>
    public float Yaw { get; init; } = -16;

    public float Distance { get; init; } = 4.5f;

    /// <summary>The height that the middle of the picture shows.</summary>
    public float Height { get; init; } = 1.35f;

    /// <summary>How far the camera looks down.</summary>
    public float Pitch { get; init; }

    public float Roll { get; init; }

    public float FieldOfView { get; init; } = 30;

    /// <summary>The turned bones, by name.</summary>
    public IReadOnlyDictionary<string, Vector3> Bones { get; init; } = new Dictionary<string, Vector3>();

    /// <summary>Bones that are larger or smaller than they should be, as in a drawing.</summary>
    public IReadOnlyDictionary<string, float> Sizes { get; init; } = new Dictionary<string, float>();

    public Mood Mood { get; init; }

    public IReadOnlyList<Prop> Props { get; init; } = [];

    /// <summary>The same from head to foot.</summary>
    public Pose FromAfar() => this with { Distance = 6.4f, Height = 1.25f };

    /// <summary>At rest, the head a little to one side.</summary>
    public static readonly Pose Rest = new() { Bones = Turned(("Head", new(0, 0, 6))) };

    /// <summary>One paw up.</summary>
    public static readonly Pose Greeting = new()
    {
        Bones = Turned(("RightArm", new(0, -30, 62)), ("RightForearm", new(0, -10, 20)), ("Head", new(0, 0, 7))),
    };

    /// <summary>Both paws up.</summary>
    public static readonly Pose Cheering = new()
    {
        Bones = Turned(("RightArm", new(0, -2, 74)), ("LeftArm", new(0, 2, -74)), ("RightForearm", new(0, 0, 14)),
            ("LeftForearm", new(0, 0, -14)), ("Head", new(-6, 0, 5))),
        Sizes = new Dictionary<string, float> { ["RightArm"] = 1.2f, ["LeftArm"] = 1.2f },
    };

    /// <summary>Both paws forward, as around something.</summary>
    public static readonly Pose Holding = new()
    {
        Bones = Turned(("RightArm", new(0, -62, 8)), ("LeftArm", new(0, 62, -8)), ("RightForearm", new(0, -50, 10)),
            ("LeftForearm", new(0, 50, -10)), ("Head", new(-4, 0, -6))),
    };

    /// <summary>Only the face.</summary>
    public static readonly Pose Face = new()
    {
        Yaw = -12, Distance = 3.4f, Height = 1.5f, Bones = Turned(("Head", new(0, 0, 5))),
    };

    public static Dictionary<string, Vector3> Turned(params ReadOnlySpan<(string Bone, Vector3 Angles)> bones)
    {
        var turned = new Dictionary<string, Vector3>();
        foreach (var (bone, angles) in bones)
            turned[bone] = angles;
        return turned;
    }
}
