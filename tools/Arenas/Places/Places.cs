global using static Korvu.Arenas.Arena;

namespace Korvu.Arenas;

/// <summary>
/// Describes all arenas. To add one, copy the method of the most similar arena, and change its colours and props.
/// </summary>
static partial class Places
{
    /// <summary>All arenas, by the names of their picture files.</summary>
    public static readonly Dictionary<string, Func<Arena>> All = new()
    {
        ["terrace"] = Terrace,
        ["harbour"] = Harbour,
        ["dojo"] = Dojo,
        ["beach"] = Beach,
        ["theatre"] = Theatre,
        ["snow"] = Snow,
        ["bamboo"] = Bamboo,
        ["kitchen"] = Kitchen,
    };

    /// <summary>The audience of the arenas in the town.</summary>
    static Spectator[] Townsfolk { get; } =
    [
        new(CreateAppearance("Golden", "Starry", "Grin", "Overalls"), -11.6f, 10.1f),
        new(CreateAppearance("Curly", "Bright", "TongueOut", "Apron", "FlowerCrown"), -10.7f, 10.6f),
        new(CreateAppearance("Ginger", "Puppy", "Grin", "Hoodie", "Beanie"), -9.8f, 10.1f),
        new(CreateAppearance("Snow", "Wink", "Smirk", "Tuxedo"), -8.9f, 10.6f),
        new(CreateAppearance("Cocoa", "Bright", "Howl", "Poncho", "StrawHat"), -8, 10.1f),
        new(CreateAppearance("Sandy", "Starry", "TongueOut", "Tracksuit"), 5.3f, 10.6f),
        new(CreateAppearance("Spotted", "Bright", "Grin", "", "PartyHat", "Bandana"), 6.2f, 10.1f),
        new(CreateAppearance("Caramel", "Puppy", "Howl", "Bathrobe"), 7.1f, 10.6f),
        new(CreateAppearance("Moss", "Bright", "Grin", "BusinessSuit"), 11.2f, 10.1f),
    ];
}
