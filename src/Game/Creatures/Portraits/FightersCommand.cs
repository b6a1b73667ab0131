/*
 * Goes through the card catalog and writes a WebP file for every fighter whose file is missing, so
 * a picture is retaken by deleting its file and running the command again.
 */
using Korvu.Game.Collection;
using Korvu.Game.Showroom;
using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>`fighters FOLDER` takes a picture of every fighter who has none there yet.</summary>
static class FightersCommand
{
    const int Quality = 86;

    public static int Run(string folder)
    {
        Directory.CreateDirectory(folder);
        using var world = new World();
        using var window = new GameWindow(world, "Fighters", 320, 180);
        _ = new Room(world);
        foreach (var card in CardService.instance.catalogCards.allCatalogDataList)
        {
            var (id, file) = (card.card.currentId, Path.Combine(folder, card.card.currentId.id + ".webp"));
            if (card.card.cardType?.cardTypeEnum != CardTypesEnum.Fighter || File.Exists(file))
                continue;
            var shot = Fighters.Shoot(CardService.instance.GetShownCard(id));
            // Taking a picture can wait for later frames, and this loop is what advances them.
            // Blocking on the task at once could therefore wait forever.
            while (!shot.IsCompleted)
                window.Step(1 / 60f);
            using var picture = shot.GetAwaiter().GetResult();
            using var data = picture.Encode(SKEncodedImageFormat.Webp, Quality);
            File.WriteAllBytes(file, data.ToArray());
        }
        return 0;
    }
}
