namespace Korvu.Game.Audio;

/// <summary>Keeps its object through every change of scene. Idle: <c>KeepAcrossScenes</c> does it.</summary>
public sealed class Au_ObjectPermanence : Component
{
    protected override void Start() => Object.KeepAcrossScenes();
}
