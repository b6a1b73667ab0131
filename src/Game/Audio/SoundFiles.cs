using Korvu.Engine.Audio;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

/// <summary>
/// The sounds that ship with the game. A file is called like its item, with the number of its take behind it, and lies
/// in the folder of its category.
/// </summary>
static class SoundFiles
{
    /// <summary>Items that go on until they are stopped, beside music and ambience.</summary>
    static readonly HashSet<string> Loops = ["Kavomari_PetLoopStart"];

    /// <summary>Cues that come once a frame and should be heard as a shower, not as a roar.</summary>
    static readonly HashSet<string> Showers = ["FlyoutTick", "BoostFlyoutTick", "XPTick", "XPBonusTick"];

    static string Folder => Path.Combine(ContentFiles.DefaultFolder, "audio");

    /// <summary>Adds a bank with everything but the sounds of single cards.</summary>
    public static void FillMainBank(SceneObject item) => item.Add<AudioBank>(bank =>
    {
        foreach (var category in (string[])["UI", "Sfx", MixerGroups.Spells, "Voice", "Music", "Ambience"])
            bank.Categories.Add(new AudioCategory(category, [.. Items(category)]));
    });

    /// <summary>What cards of one kind share.</summary>
    public static List<AudioSubItem> Takes(string name) =>
        [.. Files("Cards").Where(file => IdOf(file) == name).Select(file => new AudioSubItem(file))];

    /// <summary>The items of a folder below that of all sounds.</summary>
    static IEnumerable<AudioItem> Items(string category) => Files(category).GroupBy(IdOf)
        .Select(takes => new AudioItem(takes.Key, category, [.. takes.Select(file => new AudioSubItem(file))])
        {
            Volume = category == "Music" ? 0.6f : 1,
            IsLoop = category is "Music" or "Ambience" || Loops.Contains(takes.Key),
            IsSequence = takes.Key.StartsWith("CardOpening_Flip", StringComparison.Ordinal),
            Gap = Showers.Contains(takes.Key) ? 0.07 : 0.03,
        });

    static string[] Files(string folder)
    {
        var files = Directory.GetFiles(Path.Combine(Folder, folder), "*.ogg");
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    static string IdOf(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        return name[..name.LastIndexOf('_')];
    }
}
