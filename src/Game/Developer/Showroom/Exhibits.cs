/*
 * Maps names, compared without regard to case, to functions that open one part of the game in a
 * given world. The names come from static methods marked with ExhibitAttribute, found by
 * reflection, and from the panels in GamePanels.UsableWithoutSignIn. CreateOpener gives both kinds
 * the same steps: store the preferences, create the exhibit, select the language and show it.
 * StoreOptions has to run before Open, because the requested ids and the preferences are static
 * state, and the openers read the preferences only when they are invoked.
 */
using System.Reflection;
using Korvu.Game.Screens.Settings;
using Korvu.Game.Startup;

namespace Korvu.Game.Developer.Showroom;

/// <summary>All parts of the game that can be opened on their own.</summary>
static class Exhibits
{
    /// <summary>
    /// DistinctBy keeps the first entry for a key, so a marked method takes precedence over a panel
    /// with the same name.
    /// </summary>
    static readonly SortedDictionary<string, Func<World, LocLanguages?, OpenedExhibit>> openers =
        new(CreateMethodOpeners().Concat(CreatePanelOpeners()).DistinctBy(static exhibit => exhibit.Key).ToDictionary(),
            StringComparer.OrdinalIgnoreCase);

    /// <summary>Ids of cards, quests or Korvu from the command line, as in `./run show NAME 25 133`.</summary>
    public static int[] RequestedIds { get; private set; } = [];

    public static IReadOnlyCollection<string> Names => openers.Keys;

    /// <summary>
    /// Open throws for an unknown name, so callers check the name here first.
    /// </summary>
    public static bool IsExhibit(string name) => openers.ContainsKey(name);

    /// <summary>The world must be empty.</summary>
    public static OpenedExhibit Open(string name, World world, LocLanguages? language = null) =>
        openers[name](world, language);

    public static IReadOnlyCollection<string> WholeGameExhibitNames { get; } = [.. FindExhibitMethods()
        .Where(static exhibit => RunsWholeGame(exhibit.Method)).Select(static exhibit => exhibit.Name)];

    /// <summary>From the command line, as in `./run show SettingsPopup VolumeMusic=0`.</summary>
    static Dictionary<string, int> preferences = [];

    /// <summary>Stores the ids and preferences for the next exhibit, and returns all other words.</summary>
    public static string[] StoreOptions(params ReadOnlySpan<string> words)
    {
        // The LINQ queries below need an array, because a span is not an IEnumerable.
        var allWords = words.ToArray();
        // VolumeMusic=0 becomes the key VolumeMusic with the value 0. A repeated key or a value
        // that is not an integer throws. The new dictionary replaces the preferences of an earlier
        // call.
        preferences = allWords.Where(IsPreference).Select(static word => word.Split('='))
            .ToDictionary(static parts => parts[0], static parts => int.Parse(parts[1]));
        string[] nonPreferences = [.. allWords.Where(static word => !IsPreference(word))];
        // FindIndex returns -1 if no word is an exhibit, so the search for ids then starts at word
        // 0. For "film battle 25 out", battle has index 1, the ids start at 2, RequestedIds
        // becomes [25], and "film battle out" is returned. Only the unbroken run of integers right
        // after the name counts as ids, so later numbers such as the seconds of "strip" stay in
        // place.
        var firstIdIndex = Array.FindIndex(nonPreferences, IsExhibit) + 1;
        RequestedIds = [.. nonPreferences.Skip(firstIdIndex)
            .TakeWhile(static word => int.TryParse(word, out _)).Select(int.Parse)];
        return [.. nonPreferences[..firstIdIndex], .. nonPreferences[(firstIdIndex + RequestedIds.Length)..]];

        static bool IsPreference(string word) => word.Contains('=');
    }

    static IEnumerable<(string Name, MethodInfo Method)> FindExhibitMethods() =>
        from type in typeof(Exhibits).Assembly.GetTypes()
        from method in type.GetMethods(
            BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let attribute = method.GetCustomAttribute<ExhibitAttribute>()
        where attribute is not null
        select (attribute.Name, method);

    /// <summary>
    /// A marked method needs at least one parameter, and the type of the first decides which kind
    /// of exhibit is created for it.
    /// </summary>
    static bool RunsWholeGame(MethodInfo method) => method.GetParameters()[0].ParameterType == typeof(RunningGame);

    /// <summary>
    /// The delegates are created while the static fields of this class are initialised, so a marked
    /// method with an unsuitable signature makes every use of Exhibits fail, not just its own
    /// exhibit.
    /// </summary>
    static IEnumerable<KeyValuePair<string, Func<World, LocLanguages?, OpenedExhibit>>> CreateMethodOpeners() =>
        from exhibit in FindExhibitMethods()
        select KeyValuePair.Create(exhibit.Name, RunsWholeGame(exhibit.Method)
            ? CreateOpener(static world => new RunningGame(world), exhibit.Method.CreateDelegate<Action<RunningGame>>())
            : CreateOpener(static world => new ExhibitWithoutServer(world),
                exhibit.Method.CreateDelegate<Action<ExhibitWithoutServer>>()));

    static IEnumerable<KeyValuePair<string, Func<World, LocLanguages?, OpenedExhibit>>> CreatePanelOpeners() =>
        from panel in GamePanels.UsableWithoutSignIn
        select KeyValuePair.Create(panel.PanelId.ToString(),
            CreateOpener(static world => new ExhibitWithoutServer(world),
                exhibit => exhibit.Panels.Show(panel.PanelId)));

    static Func<World, LocLanguages?, OpenedExhibit> CreateOpener<T>(Func<World, T> createExhibit, Action<T> show)
        where T : OpenedExhibit => (world, language) =>
        {
            // Preferences are set before the exhibit is created, because creating a RunningGame
            // already starts the game, which could read them.
            foreach (var (key, value) in preferences)
                world.Preferences.SetInt(key, value);
            var exhibit = createExhibit(world);
            // The settings panel is reached through the created exhibit, so this cannot happen
            // earlier. It precedes show, so that the content is opened in the selected language.
            if (language is { } selectedLanguage)
                exhibit.Panels.GetPanel<PNL_Settings>().SetLanguage(selectedLanguage);
            show(exhibit);
            return exhibit;
        };
}
