using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>
/// A group of sounds. Currently unused, because <c>SoundFiles</c> contains the recordings of each sound.
/// </summary>
public sealed class AudioSet
{
    public List<Sound> audioSet = [];
}
