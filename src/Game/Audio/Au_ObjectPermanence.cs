namespace Korvu.Game.Audio;

/// <summary>Keeps its object when other scenes are loaded. Currently unused.</summary>
public sealed class Au_ObjectPermanence : Component
{
    protected override void Start() => Object.KeepAcrossScenes();
}
