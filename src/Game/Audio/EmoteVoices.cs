using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;

namespace Korvu.Game.Audio;

/// <summary>
/// Lets creatures speak their emotes. The voices are synthesised in the creatures' own language, so they need no
/// translations.
/// </summary>
static class EmoteVoices
{
    static readonly Speaker PlayerVoice = new(Pitch: 290, Size: 0.82, Pace: 6.8, Melody: 3.6,
        Growl: 0.15, Breath: 0.16);
    static readonly Speaker OpponentVoice = new(Pitch: 196, Size: 0.98, Pace: 5.6, Melody: 3, Growl: 0.26, Breath: 0.2);

    static readonly Dictionary<string, string> Words = new()
    {
        ["Greeting"] = "Ruffa! Wo wo!", ["WellPlayed"] = "Borra, borra... mufa!", ["Thanks"] = "Mm, rulla mo.",
        ["Wow"] = "Wooo? Waaa!", ["Oops"] = "Ow... nu nu.", ["Threaten"] = "Grrr. Rraka ro!",
    };

    public static string GetSoundId(string emote, bool isOwn) => $"{(isOwn ? "Own" : "Enemy")}Emote_{emote}";

    public static void AddVoices(SceneObject item) =>
        item.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory("Voice",
        [
            .. from isOwn in new[] { true, false }
            from emote in Words
            select new AudioItem(GetSoundId(emote.Key, isOwn), "Voice",
                [new AudioSubItem(() => Task.Run(() =>
                    Sound.From(VoiceSynthesizer.Speak(isOwn ? PlayerVoice : OpponentVoice, emote.Value),
                        channels: 1)))]) { Volume = 0.8f },
        ])));
}
