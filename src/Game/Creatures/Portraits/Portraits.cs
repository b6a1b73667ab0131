using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>The pictures of creatures that have been taken in this run of the game, by what they wear and how they stand.</summary>
static class Portraits
{
    static readonly Dictionary<(string Traits, Pose Pose), Task<SKImage>> Taken = [];
    static World? studio;

    public static Task<SKImage> Get(Korvu_LocalData look, Pose pose)
    {
        // What a game that has ended was still taking never comes.
        if (studio != World.Current)
            Taken.Clear();
        studio = World.Current;
        var key = (string.Join('/', AttributeTraits.attributes.Select(look.GetUniqueTraitName)), pose);
        return Taken.TryGetValue(key, out var known) && !known.IsFaulted ? known : Taken[key] = Photographer.Shoot(look, pose);
    }
}
