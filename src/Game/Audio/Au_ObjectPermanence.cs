namespace Korvu.Game.Audio;

/// <summary>Keeps its object through every change of scene.</summary>
public sealed class Au_ObjectPermanence : Component
{
    protected override void Start() => Object.KeepAcrossScenes();
}
