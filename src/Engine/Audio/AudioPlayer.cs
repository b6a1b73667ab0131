/*
 * Finds sounds by id and starts voices for them in the mixer group of their category. Active audio
 * banks supply the items through Add and Remove, and groups are created when first needed. The
 * current music is remembered, so that the next piece can crossfade with it and its layers can be
 * faded separately.
 */
namespace Korvu.Engine.Audio;

/// <summary>Plays sounds by id. Unknown ids are ignored.</summary>
public sealed class AudioPlayer
{
    const float MusicFadeSeconds = 1.5f;

    readonly Dictionary<string, AudioItem> items = [];
    readonly Dictionary<string, MixerGroup> mixerGroups = [];
    readonly GameClock clock;
    LoopVoice? music;

    internal AudioPlayer(GameClock clock)
    {
        this.clock = clock;
        mixerGroups["Master"] = Mixer.AddGroup("Master", Mixer.Output);
    }

    /// <summary>Passes the sound's id and, if known, the name of the class that has started the sound.</summary>
    public event Action<string, string?>? Played;

    public Mixer Mixer { get; } = new();

    /// <summary>
    /// False while there is no audio device. Short sounds are then skipped, but loops start, so that they can be heard
    /// once there is a device.
    /// </summary>
    public bool PlaysShortSounds { get; set; }

    public float Volume
    {
        get => Mixer.Output.Volume;
        set => Mixer.Output.Volume = value;
    }

    /// <summary>
    /// Missing parents are created as well. The recursion ends at Master, which the constructor has
    /// registered. The parent is ignored if the group exists already.
    /// </summary>
    public MixerGroup GetOrAddGroup(string name, string parent = "Master") =>
        mixerGroups.TryGetValue(name, out var group) ? group
        : mixerGroups[name] = Mixer.AddGroup(name, GetOrAddGroup(parent));

    public void SetGroupVolume(string groupName, float volume) => GetOrAddGroup(groupName).Volume = volume;

    public bool Has(string id) => items.ContainsKey(id);

    public AudioItem? Find(string id) => items.GetValueOrDefault(id);

    /// <summary>
    /// Voices that are fading out do not count, so a loop can start again while its old voice
    /// fades.
    /// </summary>
    public bool IsPlaying(string id) => Mixer.AnyVoice(voice => voice.IsNotFadingOut && voice.Item.Id == id);

    public void Play(string id, string? caller = null)
    {
        // Drops repeats that come too soon: with a minimum of 0.03 seconds, a second start after
        // 0.02 is ignored. The first start always passes this check, since the last start time
        // begins at negative infinity. A loop that is playing is not started twice.
        if (!items.TryGetValue(id, out var item)
            || clock.UnscaledNow - item.LastStartTime < item.MinSecondsBetweenStarts
            || (item.IsLoop && IsPlaying(id)))
            return;
        item.LastStartTime = clock.UnscaledNow;
        if (item.IsLoop)
            Mixer.Start(new LoopVoice(item, GetOrAddGroup(item.Category)));
        else if (PlaysShortSounds)
        {
            var variant = item.ChooseVariant();
            Mixer.Start(new SoundVoice(item, GetOrAddGroup(item.Category), variant.Load(), variant.SemitoneShift));
        }
        // Also raised if a short sound was skipped for lack of a device, but not if the call
        // returned early above.
        Played?.Invoke(id, caller);
    }

    public void PlayMusic(string id, bool restartIfPlaying = true)
    {
        if (!items.TryGetValue(id, out var item) || (!restartIfPlaying && IsPlaying(id)))
            return;
        var newMusic = new LoopVoice(item, GetOrAddGroup(item.Category));
        // Fades only if there is music to fade from; otherwise the new music starts without a
        // fade-in. Restarting the same id crossfades it with itself.
        if (music is { IsNotFadingOut: true })
        {
            music.FadeOut(MusicFadeSeconds);
            newMusic.FadeIn(MusicFadeSeconds);
        }
        Mixer.Start(music = newMusic);
        Played?.Invoke(id, null);
    }

    public void FadeMusicLayer(int layerIndex, float volume, float seconds) =>
        music?.FadeLayer(layerIndex, volume, seconds);

    /// <param name="fadeOut">In seconds.</param>
    public void Stop(string id, float fadeOut = 0.05f) => Mixer.ForEachVoice(voice =>
    {
        if (voice.Item.Id == id)
            voice.FadeOut(fadeOut);
    });

    internal void Add(AudioItem item) => items[item.Id] = item;

    internal void Remove(AudioItem item)
    {
        // A later item with the same id replaces the earlier one in Add. Removing the earlier one
        // must then leave its replacement in place.
        if (items.GetValueOrDefault(item.Id) == item)
            items.Remove(item.Id);
    }
}
