using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;
using Korvu.Engine.Storage;

namespace Korvu.Game.Audio;

/// <summary>
/// Torvik speaks every line of the tutorial as it stands in the player's language. Nothing is recorded: he needs less
/// than a tenth of a second to find his words.
/// </summary>
static class TutorialVoices
{
    const string Key = "VO/_Au_FTUEDialogue";

    static readonly Speaker Torvik = new(Pitch: 148, Size: 1.06, Pace: 5.4, Melody: 2.6, Growl: 0.34, Breath: 0.30);

    public static void Register() =>
        Resources.Register(StaticAudioLoadingManager.prefixAudioResourceFolder + Key, () => new Template(Key, item =>
            item.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory("Voice",
                [.. FTUEIDFinder.Voices.Select(voice =>
                    new AudioItem(voice.Value, "Voice", [new AudioSubItem(() => Say(voice.Key))]))])))));

    static Task<Sound> Say(int textId)
    {
        var text = LocManager.GetTextViaLocHashID(textId).Replace("[0]", GameplayService.Account.DisplayNameAdjusted);
        return Task.Run(() => Sound.From(Throat.Say(Torvik, text), channels: 1));
    }
}
