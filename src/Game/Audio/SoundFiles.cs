using Korvu.Engine.Audio;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

/// <summary>
/// Finds the sound files. Each file is one recording of a sound: <c>Sfx/EndTurn_2.ogg</c> is the second recording of
/// EndTurn, in the category Sfx.
/// </summary>
static class SoundFiles
{
    /// <summary>Sounds that play until they are stopped. Music and ambience always do.</summary>
    static readonly HashSet<string> LoopedSounds = ["Kavomari_PetLoopStart"];

    /// <summary>
    /// Sounds that can be requested in every frame. Their <see cref="AudioItem.MinInterval"/> is longer than usual.
    /// </summary>
    static readonly HashSet<string> FrequentSounds = ["FlyoutTick", "BoostFlyoutTick", "XPTick", "XPBonusTick"];

    static string AudioFolder => Path.Combine(ContentFiles.DefaultFolder, "audio");

    /// <summary>Adds a bank with all sounds except those of individual cards.</summary>
    public static void AddMainBank(SceneObject item) => item.Add<AudioBank>(bank =>
    {
        foreach (var category in (string[])["UI", "Sfx", MixerGroups.Spells, "Voice", "Music", "Ambience"])
            bank.Categories.Add(new AudioCategory(category, [.. CreateItems(category)]));
    });

    /// <summary>Returns the recordings of a card sound such as "AttackCloth".</summary>
    public static List<AudioSubItem> GetCardRecordings(string name) =>
        [.. GetFiles("Cards").Where(file => GetSoundId(file) == name).Select(file => new AudioSubItem(file))];

    static IEnumerable<AudioItem> CreateItems(string category) => GetFiles(category).GroupBy(GetSoundId)
        .Select(recordings =>
            new AudioItem(recordings.Key, category, [.. recordings.Select(file => new AudioSubItem(file))])
            {
                Volume = category == "Music" ? 0.6f : 1,
                IsLoop = category is "Music" or "Ambience" || LoopedSounds.Contains(recordings.Key),
                IsSequence = recordings.Key.StartsWith("CardOpening_Flip", StringComparison.Ordinal),
                MinInterval = FrequentSounds.Contains(recordings.Key) ? 0.07 : 0.03,
            });

    static string[] GetFiles(string folder)
    {
        var files = Directory.GetFiles(Path.Combine(AudioFolder, folder), "*.ogg");
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    static string GetSoundId(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        return name[..name.LastIndexOf('_')];
    }
}
