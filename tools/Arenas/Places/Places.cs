global using static Korvu.Arenas.Arena;

namespace Korvu.Arenas;

/// <summary>
/// The arenas by the names of their pictures. To add one, copy the most similar description, and change its colours and
/// props.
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

    /// <summary>The audience of all arenas that are in the town.</summary>
    static Spectator[] Townsfolk { get; } =
    [
        new(DogLook("Golden", "Starry", "Grin", "Overalls"), -11.6f, 10.1f),
        new(DogLook("Curly", "Bright", "TongueOut", "Apron", "FlowerCrown"), -10.7f, 10.6f),
        new(DogLook("Ginger", "Puppy", "Grin", "Hoodie", "Beanie"), -9.8f, 10.1f),
        new(DogLook("Snow", "Wink", "Smirk", "Tuxedo"), -8.9f, 10.6f),
        new(DogLook("Cocoa", "Bright", "Howl", "Poncho", "StrawHat"), -8, 10.1f),
        new(DogLook("Sandy", "Starry", "TongueOut", "Tracksuit"), 5.3f, 10.6f),
        new(DogLook("Spotted", "Bright", "Grin", "", "PartyHat", "Bandana"), 6.2f, 10.1f),
        new(DogLook("Caramel", "Puppy", "Howl", "Bathrobe"), 7.1f, 10.6f),
        new(DogLook("Moss", "Bright", "Grin", "BusinessSuit"), 11.2f, 10.1f),
    ];
}
