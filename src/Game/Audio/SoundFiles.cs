using Korvu.Engine.Audio;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

/// <summary>
/// The game's sound files. The name of a file is that of its sound plus the number of the recording, and its folder is
/// the sound's category.
/// </summary>
static class SoundFiles
{
    /// <summary>Sounds that play until they are stopped, in addition to music and background sounds.</summary>
    static readonly HashSet<string> Loops = ["Kavomari_PetLoopStart"];

    /// <summary>These sounds can be played in every frame, so they must be quiet.</summary>
    static readonly HashSet<string> FrequentSounds = ["FlyoutTick", "BoostFlyoutTick", "XPTick", "XPBonusTick"];

    static string Folder => Path.Combine(ContentFiles.DefaultFolder, "audio");

    /// <summary>Adds a bank with all sounds except those of individual cards.</summary>
    public static void FillMainBank(SceneObject item) => item.Add<AudioBank>(bank =>
    {
        foreach (var category in (string[])["UI", "Sfx", MixerGroups.Spells, "Voice", "Music", "Ambience"])
            bank.Categories.Add(new AudioCategory(category, [.. CreateItems(category)]));
    });

    /// <summary>Returns the recordings of a sound that several cards share.</summary>
    public static List<AudioSubItem> GetRecordings(string name) =>
        [.. GetFiles("Cards").Where(file => GetSoundId(file) == name).Select(file => new AudioSubItem(file))];

    static IEnumerable<AudioItem> CreateItems(string category) => GetFiles(category).GroupBy(GetSoundId)
        .Select(recordings =>
            new AudioItem(recordings.Key, category, [.. recordings.Select(file => new AudioSubItem(file))])
            {
                Volume = category == "Music" ? 0.6f : 1,
                IsLoop = category is "Music" or "Ambience" || Loops.Contains(recordings.Key),
                IsSequence = recordings.Key.StartsWith("CardOpening_Flip", StringComparison.Ordinal),
                MinInterval = FrequentSounds.Contains(recordings.Key) ? 0.07 : 0.03,
            });

    static string[] GetFiles(string folder)
    {
        var files = Directory.GetFiles(Path.Combine(Folder, folder), "*.ogg");
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    static string GetSoundId(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        return name[..name.LastIndexOf('_')];
    }
}
