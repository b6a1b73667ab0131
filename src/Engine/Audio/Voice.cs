namespace Korvu.Engine.Audio;

/// <summary>Something that sounds. It is started by the game and heard by the thread of the sound device.</summary>
abstract class Voice(AudioItem item, MixerGroup group)
{
    Fade presence = new(1);
    bool isLeaving;

    public AudioItem Item => item;

    public MixerGroup Group => group;

    /// <summary>Whether it still belongs to the game, and not only to a fade-out.</summary>
    public bool IsPlaying => !isLeaving;

    public void FadeIn(float seconds)
    {
        presence = new Fade(0);
        presence.To(1, seconds);
    }

    public void FadeOut(float seconds)
    {
        isLeaving = true;
        presence.To(0, seconds);
    }

    /// <summary>Adds the next samples to its group; false once nothing more will come.</summary>
    public bool Mix(Span<float> scratch, Span<float> into)
    {
        scratch.Clear();
        var goesOn = Read(scratch);
        for (var i = 0; i < scratch.Length; i += 2)
        {
            var loudness = presence.Next() * item.Volume;
            into[i] += scratch[i] * loudness;
            into[i + 1] += scratch[i + 1] * loudness;
        }
        return goesOn && !(isLeaving && presence.IsSilent);
    }

    /// <summary>Fills the block with what comes next, left and right in turn.</summary>
    protected abstract bool Read(Span<float> block);
}
