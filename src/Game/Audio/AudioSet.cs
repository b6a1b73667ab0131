using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>A group of sounds. Currently unused.</summary>
public sealed class AudioSet
{
    public List<Sound> audioSet = [];
}
