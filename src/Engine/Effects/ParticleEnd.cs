namespace Korvu.Engine.Effects;

/// <summary>What becomes of an object when the last particle on it and below it is gone.</summary>
public enum ParticleEnd
{
    Stay,
    SwitchOff,
    Destroy,
}
