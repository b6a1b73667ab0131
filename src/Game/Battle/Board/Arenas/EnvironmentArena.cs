namespace Korvu.Environment;

/// <summary>The arena of a match, with its camera settings and light.</summary>
public abstract class EnvironmentArena : Component
{
    public EnvironmentId environmentId;
    public CameraType cameraType;

    /// <summary>Vertical, in degrees.</summary>
    public float FOV = 35;

    /// <summary>In degrees. At 90, the camera looks straight down.</summary>
    public float cameraAngle = 45;

    public Lighting lighting = new();

    public Camera? environmentCamera;

    public Spectators? spectators;
}

public sealed class ENV_DozidGarden : EnvironmentArena;
public sealed class ENV_Egypt : EnvironmentArena;
public sealed class ENV_Island : EnvironmentArena;
public sealed class ENV_Lightning : EnvironmentArena;
public sealed class ENV_TorviksBackyard : EnvironmentArena;
public sealed class ENV_SnowyMountain : EnvironmentArena;
public sealed class ENV_Space : EnvironmentArena;
