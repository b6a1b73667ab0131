/*
 * Holds a list of sounds, which is empty until filled.
 */
using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Currently unused.</summary>
public sealed class AudioSet
{
    public List<Sound> audioSet = [];
}
