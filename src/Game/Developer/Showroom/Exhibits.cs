using System.Reflection;
using Korvu.Game.Startup;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Everything that can be looked at alone.</summary>
static class Exhibits
{
    /// <summary>What sets each one up, by name: the marked methods, and every panel that none of them shows.</summary>
    public static SortedDictionary<string, Action<Room>> All { get; } =
        new(Marked().Concat(Panels()).DistinctBy(static exhibit => exhibit.Key).ToDictionary(), StringComparer.OrdinalIgnoreCase);

    static IEnumerable<KeyValuePair<string, Action<Room>>> Marked() =>
        from type in typeof(Exhibits).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let mark = method.GetCustomAttribute<ExhibitAttribute>()
        where mark is not null
        select KeyValuePair.Create(mark.Name, method.CreateDelegate<Action<Room>>());

    static IEnumerable<KeyValuePair<string, Action<Room>>> Panels() =>
        from panel in GamePanels.Alone
        select KeyValuePair.Create<string, Action<Room>>(panel.PanelId.ToString(), room => room.Panels.Show(panel.PanelId));
}
