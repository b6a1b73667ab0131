using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>Sounds that belong together. Idle: <c>SoundFiles</c> has the takes of each item.</summary>
public sealed class AudioSet
{
    public List<Sound> audioSet = [];
}
