using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Keeps the portraits of Korvu that were used most recently.</summary>
static class PortraitCache
{
    const int MaxPortraits = 40;

    static readonly OrderedDictionary<(string Traits, Pose Pose), Task<SKImage>> Portraits = [];
    static World? previousWorld;

    public static Task<SKImage> Get(Korvu_LocalData look, Pose pose)
    {
        // Each test has its own world. Portraits that an earlier world has not completed will never be ready.
        if (previousWorld != World.Current)
            Portraits.Clear();
        previousWorld = World.Current;
        var key = (GetTraitKey(look), pose);
        var portrait = Portraits.Remove(key, out var cachedPortrait) && !cachedPortrait.IsFaulted ? cachedPortrait
            : PictureRenderer.RenderCroppedKorvu(look, pose);
        Portraits[key] = portrait;
        if (Portraits.Count > MaxPortraits)
            Portraits.RemoveAt(0);
        return portrait;
    }

    public static string GetTraitKey(Korvu_LocalData look) =>
        string.Join('/', AttributeTraits.attributes.Select(look.GetUniqueTraitName));
}
