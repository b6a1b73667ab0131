namespace Korvu.Environment;

/// <summary>An arena with its camera settings and its light.</summary>
public abstract class EnvironmentArena : Component
{
    public EnvironmentId environmentId;
    public CameraType cameraType;

    /// <summary>The vertical angle of view in degrees.</summary>
    public float FOV = 35;

    /// <summary>How far the camera looks down, in degrees. At 90, it looks straight down.</summary>
    public float cameraAngle = 45;

    /// <summary>The light on creatures and cards.</summary>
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
