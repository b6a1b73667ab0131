namespace Korvu.Environment;

/// <summary>A place to fight in, and how it wants to be seen.</summary>
public abstract class EnvironmentArena : Component
{
    public EnvironmentId environmentId;
    public CameraType cameraType;

    /// <summary>Degrees from the lower to the upper edge.</summary>
    public float FOV = 35;

    /// <summary>Degrees by which the camera looks down.</summary>
    public float cameraAngle = 45;

    /// <summary>The mood in which the place puts whoever fights there.</summary>
    public Lighting lighting = new();

    public Camera? environmentCamera;

    public Guests? guests;
}

public sealed class ENV_DozidGarden : EnvironmentArena;
public sealed class ENV_Egypt : EnvironmentArena;
public sealed class ENV_Island : EnvironmentArena;
public sealed class ENV_Lightning : EnvironmentArena;
public sealed class ENV_TorviksBackyard : EnvironmentArena;
public sealed class ENV_SnowyMountain : EnvironmentArena;
public sealed class ENV_Space : EnvironmentArena;
