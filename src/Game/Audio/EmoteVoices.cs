/*
 * Adds one bank with twelve synthesized sounds, six emotes in each of two voices. GetSoundId names
 * them, so code that plays an emote should take the id from there.
 */
using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;

namespace Korvu.Game.Audio;

static class EmoteVoices
{
    /// <summary>
    /// Higher, faster and less growling than the opponent's voice, so that the two can be told
    /// apart by ear.
    /// </summary>
    static readonly Speaker PlayerVoice = new(Pitch: 290, Size: 0.82, SyllablesPerSecond: 6.8, MelodySemitones: 3.6,
        Growl: 0.15, Breath: 0.16);
    static readonly Speaker OpponentVoice = new(Pitch: 196, Size: 0.98, SyllablesPerSecond: 5.6, MelodySemitones: 3,
        Growl: 0.26, Breath: 0.2);

    /// <summary>The words are invented and need no translation.</summary>
    static readonly Dictionary<string, string> SpokenTexts = new()
    {
        ["Greeting"] = "Ruffa! Wo wo!", ["WellPlayed"] = "Borra, borra... mufa!", ["Thanks"] = "Mm, rulla mo.",
        ["Wow"] = "Wooo? Waaa!", ["Oops"] = "Ow... nu nu.", ["Threaten"] = "Grrr. Rraka ro!",
    };

    /// <summary>
    /// The emote Wow from the opponent gives EnemyEmote_Wow. Only emotes listed in SpokenTexts have
    /// a sound in this bank.
    /// </summary>
    public static string GetSoundId(string emote, bool isLocalPlayer) =>
        $"{(isLocalPlayer ? "Own" : "Enemy")}Emote_{emote}";

    /// <summary>
    /// The speech is synthesized on the thread pool when the variant calls its lambda, not while
    /// the bank is being filled.
    /// </summary>
    public static void AddVoices(SceneObject soundObject) =>
        soundObject.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory("Voice",
        [
            .. from isLocalPlayer in new[] { true, false }
            from emote in SpokenTexts
            select new AudioItem(GetSoundId(emote.Key, isLocalPlayer), "Voice",
                [new AudioVariant(() => Task.Run(() =>
                    Sound.From(VoiceSynthesizer.Synthesize(isLocalPlayer ? PlayerVoice : OpponentVoice, emote.Value),
                        channelCount: 1)))]) { Volume = 0.8f },
        ])));
}
