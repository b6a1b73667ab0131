using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Sounds that belong together.</summary>
public sealed class AudioSet
{
    public List<Sound> audioSet = [];
}
