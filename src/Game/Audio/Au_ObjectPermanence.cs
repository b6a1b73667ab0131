namespace Korvu.Game.Audio;

/// <summary>
/// Keeps its object when other scenes are loaded. Currently unused, because <c>KeepAcrossScenes</c> is used instead.
/// </summary>
public sealed class Au_ObjectPermanence : Component
{
    protected override void Start() => Object.KeepAcrossScenes();
}
