namespace Korvu.Engine.Audio;

/// <summary>Mixes all sounds on the thread of the audio device.</summary>
public sealed class Mixer
{
    internal const int BlockSizePerChannel = 256;

    readonly Lock mixLock = new();
    readonly List<MixerGroup> groups = [];
    readonly List<Voice> voices = [];
    readonly Dictionary<string, Action<float>> parameterSetters = [];
    readonly Limiter limiter = new();
    readonly float[] voiceWorkspace = new float[BlockSizePerChannel * 2];
    readonly float[] mixedBlock = new float[BlockSizePerChannel * 2];
    int positionInMixedBlock = BlockSizePerChannel * 2;

    public Mixer() => Output = AddGroup("Output", parent: null);

    /// <summary>The group that contains all other groups.</summary>
    public MixerGroup Output { get; }

    public IReadOnlyList<MixerGroup> Groups => groups;

    public IReadOnlyCollection<string> ParameterNames => parameterSetters.Keys;

    public MixerGroup AddGroup(string name, MixerGroup? parent)
    {
        var group = new MixerGroup(this, name, parent);
        lock (mixLock)
            groups.Add(group);
        return group;
    }

    public void AddParameter(string parameter, Action<float> setValue) => parameterSetters[parameter] = setValue;

    public bool SetParameter(string parameter, float value)
    {
        if (!parameterSetters.TryGetValue(parameter, out var setValue))
            return false;
        setValue(value);
        return true;
    }

    /// <summary>Fills the span with the next samples. Left and right alternate.</summary>
    public void Render(Span<float> samples)
    {
        while (samples.Length > 0)
        {
            if (positionInMixedBlock == mixedBlock.Length)
            {
                lock (mixLock)
                    MixBlock();
                positionInMixedBlock = 0;
            }
            var count = Math.Min(samples.Length, mixedBlock.Length - positionInMixedBlock);
            mixedBlock.AsSpan(positionInMixedBlock, count).CopyTo(samples);
            positionInMixedBlock += count;
            samples = samples[count..];
        }
    }

    internal void Start(Voice voice) => LockAndRun(() => voices.Add(voice));

    internal void LockAndRun(Action action)
    {
        lock (mixLock)
            action();
    }

    internal void ForEachVoice(Action<Voice> action)
    {
        lock (mixLock)
            voices.ForEach(action);
    }

    internal bool AnyVoice(Predicate<Voice> match)
    {
        lock (mixLock)
            return voices.Exists(match);
    }

    void MixBlock()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (!MixVoice(voices[i]))
                voices.RemoveAt(i);
        Array.Clear(mixedBlock);
        // Parents are always created before their children, so the reverse order mixes the children first.
        for (var i = groups.Count - 1; i >= 0; i--)
            groups[i].MixInto(groups[i].Parent is { } parent ? parent.Input : mixedBlock);
        limiter.Apply(mixedBlock);
    }

    /// <summary>Returns false when the sound has ended.</summary>
    bool MixVoice(Voice voice)
    {
        try
        {
            return voice.Mix(voiceWorkspace, voice.Group.Input);
        }
        catch (Exception error)
        {
            // A damaged sound file must not end the game.
            Log.UnhandledError(error);
            return false;
        }
    }
}
