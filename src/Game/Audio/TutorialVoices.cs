/*
 * Registers a template for the tutorial's audio bank, whose sounds are synthesized instead of read
 * from files. Its path is the prefix that StaticAudioLoadingManager adds plus BankPath, so loading
 * the key BankPath there instantiates it. Each text id becomes an item with one variant, which
 * calls CreateSpeech.
 */
using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;
using Korvu.Engine.Storage;

namespace Korvu.Game.Audio;

/// <summary>Creates the speech of Torvik, who leads new players through the tutorial.</summary>
static class TutorialVoices
{
    const string BankPath = "VO/_Au_FTUEDialogue";

    static readonly Speaker Torvik =
        new(Pitch: 148, Size: 1.06, SyllablesPerSecond: 5.4, MelodySemitones: 2.6, Growl: 0.34, Breath: 0.30);

    public static void Register() =>
        Resources.Register(StaticAudioLoadingManager.prefixAudioResourceFolder + BankPath,
            () => new Template(BankPath, bankObject =>
                bankObject.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory("Voice",
                    [.. FTUEIDFinder.SoundNameByTextId.Select(line =>
                        new AudioItem(line.Value, "Voice", [new AudioVariant(() => CreateSpeech(line.Key))]))])))));

    static Task<Sound> CreateSpeech(int textId)
    {
        // The text and the player's name are read on the calling thread, and only the synthesis
        // runs on the thread pool.
        var text = LocManager.GetTextViaLocHashID(textId)
            .Replace("[0]", GameplayService.PlayerData.DisplayNameAdjusted);
        return Task.Run(() => Sound.From(VoiceSynthesizer.Synthesize(Torvik, text), channelCount: 1));
    }
}
