namespace Korvu.Engine.Effects;

/// <summary>The direction in which particles face.</summary>
public enum ParticleFacing
{
    /// <summary>Towards the camera.</summary>
    Camera,

    /// <summary>Towards the camera, with the upper edge pointing in the direction of movement.</summary>
    Motion,

    /// <summary>Upwards, like a picture on the ground.</summary>
    Ground,
}
