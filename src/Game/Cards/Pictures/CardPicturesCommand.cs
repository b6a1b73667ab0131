/*
 * Goes through the card catalog, has CardArtist paint each wanted card while a small window keeps
 * running, and writes the result as a WebP file named after the card's id.
 */
using Korvu.Game.Collection;
using Korvu.Game.Showroom;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>`card-pictures FOLDER` makes the pictures of all cards anew; with the ids of cards behind it, only theirs.</summary>
static class CardPicturesCommand
{
    const int Quality = 82;

    public static int Run(string folder, string[] wanted)
    {
        Directory.CreateDirectory(folder);
        using var world = new World();
        using var window = new GameWindow(world, "Card Pictures", 320, 180);
        _ = new Room(world);
        // An id that is not a number throws here, before a picture is written. An empty set
        // selects the whole catalog.
        var ids = wanted.Select(int.Parse).ToHashSet();
        foreach (var card in CardService.instance.catalogCards.allCatalogDataList)
        {
            var id = card.card.currentId;
            if (ids.Count > 0 && !ids.Contains(id.id))
                continue;
            var painting = CardArtist.Paint(CardService.instance.GetShownCard(id));
            // Painting is asynchronous, so frames must go on until the task ends. A failed task
            // also counts as completed, and GetResult then throws its exception.
            while (!painting.IsCompleted)
                window.Step(1 / 60f);
            using var picture = painting.GetAwaiter().GetResult();
            using var data = picture.Encode(SKEncodedImageFormat.Webp, Quality);
            File.WriteAllBytes(Path.Combine(folder, id.id + ".webp"), data.ToArray());
            Textures.UnloadUnused();
        }
        return 0;
    }
}
