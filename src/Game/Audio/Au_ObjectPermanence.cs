/*
 * Keeps its object alive across scene changes, from Start on.
 */
namespace Korvu.Game.Audio;

/// <summary>Currently unused.</summary>
public sealed class Au_ObjectPermanence : Component
{
    protected override void Start() => Object.KeepAcrossScenes();
}
