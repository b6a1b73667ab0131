using System.Reflection;
using Korvu.Game.Screens.Settings;
using Korvu.Game.Startup;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Everything that can be looked at alone.</summary>
static class Exhibits
{
    /// <summary>What sets each one up, by name: the marked methods, and every panel that none of them shows.</summary>
    static readonly SortedDictionary<string, Func<World, LocLanguages?, Place>> all =
        new(Marked().Concat(Panels()).DistinctBy(static exhibit => exhibit.Key).ToDictionary(),
            StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Cards or quests by their ids, for those that can show any: the numbers behind the name in `./run show NAME 25
    /// 133`.
    /// </summary>
    public static int[] Ids { get; private set; } = [];

    public static IReadOnlyCollection<string> Names => all.Keys;

    public static bool Has(string name) => all.ContainsKey(name);

    /// <summary>Sets one up in an empty world.</summary>
    public static Place Open(string name, World world, LocLanguages? language = null) => all[name](world, language);

    /// <summary>Those that run a whole game.</summary>
    public static IReadOnlyCollection<string> Games { get; } = [.. Methods()
        .Where(static exhibit => RunsGame(exhibit.Method)).Select(static exhibit => exhibit.Name)];

    /// <summary>
    /// What the player has chosen before, by the names of his preferences: `show SettingsPopup VolumeMusic=0`.
    /// </summary>
    static Dictionary<string, int> choices = [];

    /// <summary>Keeps choices, and the ids that stand behind a name, and gives back all other words.</summary>
    public static string[] TakeIds(params ReadOnlySpan<string> words)
    {
        var said = words.ToArray().ToLookup(static word => word.Contains('='));
        choices = said[true].Select(static word => word.Split('='))
            .ToDictionary(static choice => choice[0], static choice => int.Parse(choice[1]));
        string[] all = [.. said[false]];
        var first = Array.FindIndex(all, Has) + 1;
        Ids = [.. all.Skip(first).TakeWhile(static word => int.TryParse(word, out _)).Select(int.Parse)];
        return [.. all[..first], .. all[(first + Ids.Length)..]];
    }

    static IEnumerable<(string Name, MethodInfo Method)> Methods() =>
        from type in typeof(Exhibits).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let mark = method.GetCustomAttribute<ExhibitAttribute>()
        where mark is not null
        select (mark.Name, method);

    static bool RunsGame(MethodInfo method) => method.GetParameters()[0].ParameterType == typeof(RunningGame);

    static IEnumerable<KeyValuePair<string, Func<World, LocLanguages?, Place>>> Marked() =>
        from exhibit in Methods()
        select KeyValuePair.Create(exhibit.Name, RunsGame(exhibit.Method)
            ? In(static world => new RunningGame(world), exhibit.Method.CreateDelegate<Action<RunningGame>>())
            : In(static world => new Room(world), exhibit.Method.CreateDelegate<Action<Room>>()));

    static IEnumerable<KeyValuePair<string, Func<World, LocLanguages?, Place>>> Panels() =>
        from panel in GamePanels.Alone
        select KeyValuePair.Create(panel.PanelId.ToString(),
            In(static world => new Room(world), room => room.Panels.Show(panel.PanelId)));

    static Func<World, LocLanguages?, Place> In<T>(Func<World, T> enter, Action<T> show)
        where T : Place => (world, language) =>
        {
            foreach (var (preference, value) in choices)
                world.Preferences.SetInt(preference, value);
            var place = enter(world);
            if (language is { } spoken)
                place.Panels.GetPanel<PNL_Settings>().SetLanguage(spoken);
            show(place);
            return place;
        };
}
