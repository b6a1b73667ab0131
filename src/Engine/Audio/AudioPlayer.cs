namespace Korvu.Engine.Audio;

/// <summary>Plays sounds by id. Unknown ids are ignored.</summary>
public sealed class AudioPlayer
{
    const float MusicFadeSeconds = 1.5f;

    readonly Dictionary<string, AudioItem> items = [];
    readonly Dictionary<string, MixerGroup> categories = [];
    readonly GameClock clock;
    LoopVoice? music;

    internal AudioPlayer(GameClock clock)
    {
        this.clock = clock;
        categories["Master"] = Mixer.AddGroup("Master", Mixer.Output);
    }

    /// <summary>
    /// Raised when a sound starts, with its id and, if known, the name of the class that has caused it.
    /// </summary>
    public event Action<string, string?>? Played;

    public Mixer Mixer { get; } = new();

    /// <summary>Whether the mixed sound is played or recorded. If not, only loops are started.</summary>
    public bool HasOutput { get; set; }

    /// <summary>The master volume, from 0 to 1.</summary>
    public float Volume
    {
        get => Mixer.Output.Volume;
        set => Mixer.Output.Volume = value;
    }

    /// <summary>Returns the mixer group of a category. A missing group is created inside the parent group.</summary>
    public MixerGroup GetOrAddCategory(string name, string parent = "Master") =>
        categories.TryGetValue(name, out var group) ? group
        : categories[name] = Mixer.AddGroup(name, GetOrAddCategory(parent));

    public void SetCategoryVolume(string category, float volume) => GetOrAddCategory(category).Volume = volume;

    public bool Has(string id) => items.ContainsKey(id);

    public AudioItem? Find(string id) => items.GetValueOrDefault(id);

    public bool IsPlaying(string id) => Mixer.Any(voice => voice.IsPlaying && voice.Item.Id == id);

    /// <summary>Plays a sound. A loop that is already playing is not started again.</summary>
    public void Play(string id, string? caller = null)
    {
        if (!items.TryGetValue(id, out var item) || clock.RealNow - item.LastStartTime < item.MinInterval
            || (item.IsLoop && IsPlaying(id)))
            return;
        item.LastStartTime = clock.RealNow;
        if (item.IsLoop)
            Mixer.Start(new LoopVoice(item, GetOrAddCategory(item.Category)));
        else if (HasOutput)
        {
            var subItem = item.ChooseSubItem();
            Mixer.Start(new SoundVoice(item, GetOrAddCategory(item.Category), subItem.Load(), subItem.PitchShift));
        }
        Played?.Invoke(id, caller);
    }

    /// <summary>Starts a piece of music and fades out the previous one.</summary>
    /// <param name="restart">Whether the piece starts again if it is already playing.</param>
    public void PlayMusic(string id, bool restart = true)
    {
        if (!items.TryGetValue(id, out var item) || (!restart && IsPlaying(id)))
            return;
        var newMusic = new LoopVoice(item, GetOrAddCategory(item.Category));
        if (music is { IsPlaying: true })
        {
            music.FadeOut(MusicFadeSeconds);
            newMusic.FadeIn(MusicFadeSeconds);
        }
        Mixer.Start(music = newMusic);
        Played?.Invoke(id, null);
    }

    /// <summary>Gradually changes the volume of one layer of the current music.</summary>
    public void FadeMusicLayer(int layer, float volume, float seconds) => music?.FadeLayer(layer, volume, seconds);

    /// <param name="fadeOut">How long the sound takes to fade out, in seconds.</param>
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
