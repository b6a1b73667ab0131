global using static Korvu.Arenas.Arena;

namespace Korvu.Arenas;

/// <summary>
/// The places to fight in. To add one, copy the nearest description, change its colours, then its props.
/// </summary>
static partial class Places
{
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

    /// <summary>The audience of all places in the town.</summary>
    static Guest[] Townsfolk { get; } =
    [
        new(Dog("Golden", "Starry", "Grin", "Overalls"), -11.6f, 10.1f),
        new(Dog("Curly", "Bright", "TongueOut", "Apron", "FlowerCrown"), -10.7f, 10.6f),
        new(Dog("Ginger", "Puppy", "Grin", "Hoodie", "Beanie"), -9.8f, 10.1f),
        new(Dog("Snow", "Wink", "Smirk", "Tuxedo"), -8.9f, 10.6f),
        new(Dog("Cocoa", "Bright", "Howl", "Poncho", "StrawHat"), -8, 10.1f),
        new(Dog("Sandy", "Starry", "TongueOut", "Tracksuit"), 5.3f, 10.6f),
        new(Dog("Spotted", "Bright", "Grin", "", "PartyHat", "Bandana"), 6.2f, 10.1f),
        new(Dog("Caramel", "Puppy", "Howl", "Bathrobe"), 7.1f, 10.6f),
        new(Dog("Moss", "Bright", "Grin", "BusinessSuit"), 11.2f, 10.1f),
    ];
}
