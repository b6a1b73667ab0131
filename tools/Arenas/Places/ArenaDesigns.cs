/*
 * Maps the names of arenas to functions that build them, and holds a row of spectators that
 * designs can share. The dictionary stores functions rather than finished arenas, so an arena is
 * built only when a caller invokes its entry.
 */
global using static Korvu.Arenas.Arena;

namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>The key is the name of the picture file.</summary>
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

    /// <summary>
    /// Created once, so designs that use this row share one array, and a change to it shows in all
    /// of them. X jumps from -8 to 5.3, which leaves the middle free, and Z alternates between 10.1
    /// and 10.6 to stagger neighbours.
    /// </summary>
    static Spectator[] Townsfolk { get; } =
    [
        new(CreateAppearance("Golden", "Starry", "Grin", "Overalls"), X: -11.6f, Z: 10.1f),
        new(CreateAppearance("Curly", "Bright", "TongueOut", "Apron", "FlowerCrown"), X: -10.7f, Z: 10.6f),
        new(CreateAppearance("Ginger", "Puppy", "Grin", "Hoodie", "Beanie"), X: -9.8f, Z: 10.1f),
        new(CreateAppearance("Snow", "Wink", "Smirk", "Tuxedo"), X: -8.9f, Z: 10.6f),
        new(CreateAppearance("Cocoa", "Bright", "Howl", "Poncho", "StrawHat"), X: -8, Z: 10.1f),
        new(CreateAppearance("Sandy", "Starry", "TongueOut", "Tracksuit"), X: 5.3f, Z: 10.6f),
        new(CreateAppearance("Spotted", "Bright", "Grin", clothes: "", "PartyHat", "Bandana"), X: 6.2f, Z: 10.1f),
        new(CreateAppearance("Caramel", "Puppy", "Howl", "Bathrobe"), X: 7.1f, Z: 10.6f),
        new(CreateAppearance("Moss", "Bright", "Grin", "BusinessSuit"), X: 11.2f, Z: 10.1f),
    ];
}
