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
        return cardIds.Length == 0 ? RenderInProcesses(folder) : RenderCards(folder, [.. cardIds.Select(int.Parse)]);
    }

    /// <summary>Rendering uses one core per process, so several processes share the cards.</summary>
    static int RenderInProcesses(string folder)
    {
        var cardGroups = Records.Content.GameTables.Shipped.CardPictures.Keys.Select(static (id, index) => (id, index))
            .GroupBy(static card => card.index % ProcessCount);
        var processes = cardGroups.Select(group => Process.Start(System.Environment.ProcessPath!,
            [.. GetDotnetArguments(), "card-pictures", folder,
                .. group.Select(static card => card.id.ToString())])).ToList();
        foreach (var process in processes)
            process.WaitForExit();
        return processes.Max(static process => process.ExitCode);

        // `dotnet` needs the path of the program as its first argument.
        static string[] GetDotnetArguments() =>
            Path.GetFileNameWithoutExtension(System.Environment.ProcessPath) == "dotnet"
            ? [typeof(CardPicturesCommand).Assembly.Location] : [];
    }

    static int RenderCards(string folder, HashSet<int> ids)
    {
        using var world = new World();
        using var window = new GameWindow(world, "Card Pictures", 320, 180);
        _ = new ExhibitRoom(world);
        foreach (var catalogCard in CardService.instance.catalogCards.allCatalogDataList)
        {
            var cardId = catalogCard.card.currentId;
            if (catalogCard.id.isGold || !ids.Contains(cardId.id))
                continue;
            var painting = CardArtist.Paint(CardService.instance.GetRequiredUICardData(cardId));
            while (!painting.IsCompleted)
                window.RunFrame(1 / 60f);
            var (figure, background) = painting.GetAwaiter().GetResult();
            Save(figure, $"{cardId.id}.webp");
            Save(background, $"{cardId.id}-behind.webp");
            Textures.UnloadUnused();
        }
        return 0;

        void Save(SKImage picture, string name)
        {
            using var data = picture.Encode(SKEncodedImageFormat.Webp, WebpQuality);
            File.WriteAllBytes(Path.Combine(folder, name), data.ToArray());
            picture.Dispose();
        }
    }
}
