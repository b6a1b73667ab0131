using System.Reflection;
using Korvu.Game.Screens.Settings;
using Korvu.Game.Startup;

namespace Korvu.Game.Developer.Showroom;

/// <summary>All parts of the game that can be opened on their own.</summary>
static class Exhibits
{
    /// <summary>
    /// Creates each exhibit by name. These are the marked methods and all panels without such a method.
    /// </summary>
    static readonly SortedDictionary<string, Func<World, LocLanguages?, ExhibitPlace>> openers =
        new(MarkedMethods().Concat(Panels()).DistinctBy(static exhibit => exhibit.Key).ToDictionary(),
            StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// The ids from the command line, as in `./run show NAME 25 133`, for exhibits that can show any card or quest.
    /// </summary>
    public static int[] Ids { get; private set; } = [];

    public static IReadOnlyCollection<string> Names => openers.Keys;

    public static bool Has(string name) => openers.ContainsKey(name);

    /// <summary>Creates an exhibit in an empty world.</summary>
    public static ExhibitPlace Open(string name, World world, LocLanguages? language = null) =>
        openers[name](world, language);

    /// <summary>The exhibits that run the whole game.</summary>
    public static IReadOnlyCollection<string> WholeGames { get; } = [.. Methods()
        .Where(static exhibit => RunsGame(exhibit.Method)).Select(static exhibit => exhibit.Name)];

    /// <summary>Player preferences from the command line, as in `show SettingsPopup VolumeMusic=0`.</summary>
    static Dictionary<string, int> preferences = [];

    /// <summary>Stores the preferences and ids, and returns all other words.</summary>
    public static string[] ParseOptions(params ReadOnlySpan<string> words)
    {
        var wordsByKind = words.ToArray().ToLookup(static word => word.Contains('='));
        preferences = wordsByKind[true].Select(static word => word.Split('='))
            .ToDictionary(static choice => choice[0], static choice => int.Parse(choice[1]));
        string[] all = [.. wordsByKind[false]];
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

    static IEnumerable<KeyValuePair<string, Func<World, LocLanguages?, ExhibitPlace>>> MarkedMethods() =>
        from exhibit in Methods()
        select KeyValuePair.Create(exhibit.Name, RunsGame(exhibit.Method)
            ? CreateOpener(static world => new RunningGame(world), exhibit.Method.CreateDelegate<Action<RunningGame>>())
            : CreateOpener(static world => new ExhibitRoom(world),
                exhibit.Method.CreateDelegate<Action<ExhibitRoom>>()));

    static IEnumerable<KeyValuePair<string, Func<World, LocLanguages?, ExhibitPlace>>> Panels() =>
        from panel in GamePanels.Standalone
        select KeyValuePair.Create(panel.PanelId.ToString(),
            CreateOpener(static world => new ExhibitRoom(world), room => room.Panels.Show(panel.PanelId)));

    static Func<World, LocLanguages?, ExhibitPlace> CreateOpener<T>(Func<World, T> createPlace, Action<T> show)
        where T : ExhibitPlace => (world, language) =>
        {
            foreach (var (preference, value) in preferences)
                world.Preferences.SetInt(preference, value);
            var place = createPlace(world);
            if (language is { } selected)
                place.Panels.GetPanel<PNL_Settings>().SetLanguage(selected);
            show(place);
            return place;
        };
}
