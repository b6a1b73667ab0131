/*
 * Paints the figure and the background of cards and saves them as separate WebP files. Without
 * ids, Run divides all ids among child processes, which start the same command with explicit ids
 * and therefore reach RenderCards instead of splitting again. The parent waits for them and
 * returns their highest exit code. RenderCards starts the services and paints one card after
 * another, running frames until each is done.
 */
using System.Diagnostics;
using Korvu.Engine.Windows;
using Korvu.Game.Cards.Pictures;
using Korvu.Game.Developer.Showroom;
using SkiaSharp;

namespace Korvu.Game.Developer;

/// <summary>
/// `card-pictures FOLDER` renders the artwork of all cards. `card-pictures FOLDER 25 133` renders only the cards with
/// these ids.
/// </summary>
static class CardPicturesCommand
{
    const int WebpQuality = 82, ProcessCount = 4;

    public static int Run(string folder, string[] cardIds)
    {
        Directory.CreateDirectory(folder);
        return cardIds.Length == 0 ? RenderAllCards(folder) : RenderCards(folder, [.. cardIds.Select(int.Parse)]);
    }

    /// <summary>Uses several processes, because each can only render on one core.</summary>
    static int RenderAllCards(string folder)
    {
        // Deals the cards out in turn, so the groups differ by at most one card: ten cards are
        // split into 3, 3, 2 and 2.
        var cardGroups = Records.Content.GameTables.Shipped.CardPictures.Keys.Select(static (id, index) => (id, index))
            .GroupBy(static card => card.index % ProcessCount);
        // ToList starts all processes before the first wait. A lazy query would start each one
        // only when the loop reached it, and Max would then start them all again.
        var processes = cardGroups.Select(group => Process.Start(System.Environment.ProcessPath!,
            [.. GetDotnetArguments(), "card-pictures", folder,
                .. group.Select(static card => card.id.ToString())])).ToList();
        foreach (var process in processes)
            process.WaitForExit();
        return processes.Max(static process => process.ExitCode);

        // If `dotnet` runs the game, the first argument has to be the path of the game.
        static string[] GetDotnetArguments() =>
            Path.GetFileNameWithoutExtension(System.Environment.ProcessPath) == "dotnet"
            ? [typeof(CardPicturesCommand).Assembly.Location] : [];
    }

    static int RenderCards(string folder, HashSet<int> requestedIds)
    {
        using var world = new World();
        using var window = new GameWindow(world, "Card Pictures", 320, 180);
        // Starts the services, such as CardService.
        _ = new ExhibitWithoutServer(world);
        foreach (var catalogCard in CardService.instance.catalogCards.allCatalogDataList)
        {
            var cardId = catalogCard.card.currentId;
            // The file names contain only the number of the card, so a gold entry would write to
            // the same files as the standard one. Requested ids that the catalog lacks are passed
            // over silently.
            if (catalogCard.id.isGold || !requestedIds.Contains(cardId.id))
                continue;
            var paintTask = CardArtist.Paint(CardService.instance.GetRequiredUICardData(cardId));
            // Painting continues only while frames run. GetResult afterwards returns the pictures
            // or rethrows the failure, which ends the whole command.
            while (!paintTask.IsCompleted)
                window.RunFrame(1 / 60f);
            var (figure, background) = paintTask.GetAwaiter().GetResult();
            SaveAndDispose(figure, $"{cardId.id}.webp");
            SaveAndDispose(background, $"{cardId.id}-behind.webp");
            // Called after each card, so that textures no longer in use do not pile up over a long
            // run.
            Textures.UnloadUnused();
        }
        return 0;

        // Takes over the picture: the caller must not use it afterwards.
        void SaveAndDispose(SKImage picture, string fileName)
        {
            using var data = picture.Encode(SKEncodedImageFormat.Webp, WebpQuality);
            File.WriteAllBytes(Path.Combine(folder, fileName), data.ToArray());
            picture.Dispose();
        }
    }
}
