namespace Korvu.Engine.Audio;

/// <summary>Plays a sound once, as soon as it has been decoded.</summary>
sealed class SoundVoice(AudioItem item, MixerGroup group, Task<Sound> sound, float pitchShift) : Voice(item, group)
{
    readonly double speed = Math.Pow(2, pitchShift / 12);
    double position;

    protected override bool Read(Span<float> block)
    {
        if (!sound.IsCompleted)
            return true;
        var loadedSound = sound.GetAwaiter().GetResult();
        var step = speed * Group.Pitch;
        for (var i = 0; i < block.Length && position < loadedSound.Length; i += 2, position += step)
            (block[i], block[i + 1]) = loadedSound.SampleAt(position);
        return position < loadedSound.Length;
    }
}
