/*
 * Turns the .ogg files in the audio folder into audio items, where recordings with the same sound
 * id become variants of one item. AddMainBank makes one category per listed folder, and
 * GetCardRecordings picks the recordings of one id from the Cards folder. Both rely on GetFiles
 * for a stable order and on GetSoundId for the id.
 */
using Korvu.Engine.Audio;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

/// <summary>Finds sound files such as <c>Sfx/EndTurn_2.ogg</c>, the second recording of EndTurn.</summary>
static class SoundFiles
{
    static readonly HashSet<string> LoopedSounds = [Creatures.UI_MainMenu_KorvuPatController.PatSound];
    static readonly HashSet<string> FrequentSounds = ["FlyoutTick", "BoostFlyoutTick", "XPTick", "XPBonusTick"];

    static string AudioFolder => Path.Combine(ContentFiles.DefaultFolder, "audio");

    /// <summary>Adds a bank with all sounds except those of individual cards.</summary>
    public static void AddMainBank(SceneObject item) => item.Add<AudioBank>(bank =>
    {
        foreach (var category in (string[])["UI", "Sfx", MixerGroups.SpellGroupName, "Voice", "Music", "Ambience"])
            bank.Categories.Add(new AudioCategory(category, [.. CreateItems(category)]));
    });

    public static List<AudioVariant> GetCardRecordings(string soundId) =>
        [.. GetFiles("Cards").Where(path => GetSoundId(path) == soundId).Select(path => new AudioVariant(path))];

    static IEnumerable<AudioItem> CreateItems(string category) => GetFiles(category).GroupBy(GetSoundId)
        .Select(recordings =>
            new AudioItem(recordings.Key, category, [.. recordings.Select(path => new AudioVariant(path))])
            {
                Volume = category == "Music" ? 0.6f : 1,
                IsLoop = category is "Music" or "Ambience" || LoopedSounds.Contains(recordings.Key),
                ChoosesVariantsInOrder = recordings.Key.StartsWith("CardOpening_Flip", StringComparison.Ordinal),
                MinSecondsBetweenStarts = FrequentSounds.Contains(recordings.Key) ? 0.07 : 0.03,
            });

    static string[] GetFiles(string folder)
    {
        var files = Directory.GetFiles(Path.Combine(AudioFolder, folder), "*.ogg");
        // Directory.GetFiles promises no order, but variants of CardOpening_Flip sounds are chosen
        // in order. The comparison goes character by character, so Flip_10 comes before Flip_2.
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    static string GetSoundId(string path)
    {
        var fileName = Path.GetFileNameWithoutExtension(path);
        // Cuts at the last underscore, so CardOpening_Flip_2 gives CardOpening_Flip. The name must
        // contain an underscore: without one the index is -1 and the slice throws.
        return fileName[..fileName.LastIndexOf('_')];
    }
}
