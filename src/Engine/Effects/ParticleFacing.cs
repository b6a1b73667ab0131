namespace Korvu.Engine.Effects;

public enum ParticleFacing
{
    TowardsCamera,

    /// <summary>Towards the camera, with the upper edge in the direction of movement.</summary>
    AlongMotion,
    Upwards,
}
