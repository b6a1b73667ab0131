namespace Korvu.Engine.Effects;

public enum ParticleFacing
{
    Camera,

    /// <summary>Towards the camera, with the upper edge in the direction of movement.</summary>
    Motion,
    Ground,
}
