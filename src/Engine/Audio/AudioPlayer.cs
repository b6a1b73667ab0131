namespace Korvu.Engine.Audio;

/// <summary>
/// Plays sounds by id. Unknown ids are ignored. Without a sound device no files are decoded, and only loops count as
/// playing.
/// </summary>
public sealed class AudioPlayer
{
    const float MusicFade = 1.5f;

    readonly Dictionary<string, AudioItem> items = [];
    readonly Dictionary<string, MixerGroup> categories = [];
    readonly GameClock clock;
    LoopVoice? music;

    internal AudioPlayer(GameClock clock)
    {
        this.clock = clock;
        categories["Master"] = Mixer.AddGroup("Master", Mixer.Output);
    }

    /// <summary>Raised when a sound starts, with its id and the caller.</summary>
    public event Action<string, string?>? Played;

    public Mixer Mixer { get; } = new();

    /// <summary>Whether something reads the output of the mixer.</summary>
    public bool HasOutput { get; set; }

    /// <summary>The master volume, from 0 to 1.</summary>
    public float Volume
    {
        get => Mixer.Output.Volume;
        set => Mixer.Output.Volume = value;
    }

    /// <summary>
    /// The mixer group for a category. It is created if it does not exist, optionally inside another group.
    /// </summary>
    public MixerGroup GetOrAddCategory(string name, string parent = "Master") =>
        categories.TryGetValue(name, out var group) ? group
        : categories[name] = Mixer.AddGroup(name, GetOrAddCategory(parent));

    public void SetCategoryVolume(string category, float volume) => GetOrAddCategory(category).Volume = volume;

    public bool Has(string id) => items.ContainsKey(id);

    public AudioItem? Find(string id) => items.GetValueOrDefault(id);

    public bool IsPlaying(string id) => Mixer.Any(voice => voice.IsPlaying && voice.Item.Id == id);

    /// <summary>Plays a sound. A loop that is already playing continues.</summary>
    public void Play(string id, string? caller = null)
    {
        if (!items.TryGetValue(id, out var item) || clock.RealNow - item.LastStart < item.MinInterval
            || (item.IsLoop && IsPlaying(id)))
            return;
        item.LastStart = clock.RealNow;
        if (item.IsLoop)
            Mixer.Start(new LoopVoice(item, GetOrAddCategory(item.Category)));
        else if (HasOutput)
        {
            var next = item.ChooseSubItem();
            Mixer.Start(new SoundVoice(item, GetOrAddCategory(item.Category), next.Load(), next.PitchShift));
        }
        Played?.Invoke(id, caller);
    }

    /// <summary>Starts a piece of music and fades out the previous one.</summary>
    /// <param name="restart">Whether the piece starts again if it is already playing.</param>
    public void PlayMusic(string id, bool restart = true)
    {
        if (!items.TryGetValue(id, out var item) || (!restart && IsPlaying(id)))
            return;
        var next = new LoopVoice(item, GetOrAddCategory(item.Category));
        if (music is { IsPlaying: true })
        {
            music.FadeOut(MusicFade);
            next.FadeIn(MusicFade);
        }
        Mixer.Start(music = next);
        Played?.Invoke(id, null);
    }

    /// <summary>Changes the volume of a layer of the current music. The first layer has the index 0.</summary>
    public void SetMusicLayer(int layer, float volume, float seconds) => music?.SetLayer(layer, volume, seconds);

    public void Stop(string id, float fadeOut = 0.05f) => Mixer.ForEach(voice =>
    {
        if (voice.Item.Id == id)
            voice.FadeOut(fadeOut);
    });

    internal void Add(AudioItem item) => items[item.Id] = item;

    internal void Remove(AudioItem item)
    {
        if (items.GetValueOrDefault(item.Id) == item)
            items.Remove(item.Id);
    }
}
