namespace Korvu.Engine.Audio;

/// <summary>Plays a sound once, as soon as it has been decoded.</summary>
sealed class SoundVoice(AudioItem item, MixerGroup group, Task<Sound> soundTask, float semitones) : Voice(item, group)
{
    readonly double speed = Math.Pow(2, semitones / 12);
    double position;

    protected override bool Read(Span<float> block)
    {
        if (!soundTask.IsCompleted)
            return true;
        var decodedSound = soundTask.GetAwaiter().GetResult();
        var step = speed * Group.PitchFactor;
        for (var i = 0; i < block.Length && position < decodedSound.SamplesPerChannel; i += 2, position += step)
            (block[i], block[i + 1]) = decodedSound.GetInterpolatedSample(position);
        return position < decodedSound.SamplesPerChannel;
    }
}
