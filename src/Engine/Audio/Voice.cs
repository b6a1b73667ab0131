namespace Korvu.Engine.Audio;

/// <summary>A sound that is being played.</summary>
abstract class Voice(AudioItem item, MixerGroup group)
{
    Fade fade = new(1);
    bool isFadingOut;

    public AudioItem Item => item;

    public MixerGroup Group => group;

    public bool IsNotFadingOut => !isFadingOut;

    public void FadeIn(float seconds)
    {
        fade = new Fade(0);
        fade.FadeTo(1, seconds);
    }

    public void FadeOut(float seconds)
    {
        isFadingOut = true;
        fade.FadeTo(0, seconds);
    }

    /// <summary>Returns false when the sound has ended.</summary>
    public bool Mix(Span<float> workspace, Span<float> target)
    {
        workspace.Clear();
        var hasMore = Read(workspace);
        for (var i = 0; i < workspace.Length; i += 2)
        {
            var volume = fade.NextVolume() * item.Volume;
            target[i] += workspace[i] * volume;
            target[i + 1] += workspace[i + 1] * volume;
        }
        return hasMore && !(isFadingOut && fade.IsSilent);
    }

    /// <summary>The block holds left and right samples in turn.</summary>
    protected abstract bool Read(Span<float> block);
}
