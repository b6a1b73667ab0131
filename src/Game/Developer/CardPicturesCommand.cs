using System.Diagnostics;
using Korvu.Engine.Windows;
using Korvu.Game.Cards.Pictures;
using Korvu.Game.Developer.Showroom;
using SkiaSharp;

namespace Korvu.Game.Developer;

/// <summary>`card-pictures FOLDER` renders the artwork of all cards, or of the cards whose ids follow.</summary>
static class CardPicturesCommand
{
    const int Quality = 82, ProcessCount = 4;

    public static int Run(string folder, string[] wanted)
    {
        Directory.CreateDirectory(folder);
        return wanted.Length == 0 ? RenderInProcesses(folder) : RenderCards(folder, [.. wanted.Select(int.Parse)]);
    }

    /// <summary>Rendering uses one core per process, so several processes share the cards.</summary>
    static int RenderInProcesses(string folder)
    {
        var shares = Records.Content.GameTables.Shipped.CardPictures.Keys.Select(static (id, i) => (id, i))
            .GroupBy(static card => card.i % ProcessCount);
        var helpers = shares.Select(share => Process.Start(System.Environment.ProcessPath!,
            [.. OwnProgram(), "card-pictures", folder, .. share.Select(static card => card.id.ToString())])).ToList();
        foreach (var helper in helpers)
            helper.WaitForExit();
        return helpers.Max(static helper => helper.ExitCode);

        // If the program was started through `dotnet`, its own path is the first argument.
        static string[] OwnProgram() => Path.GetFileNameWithoutExtension(System.Environment.ProcessPath) == "dotnet"
            ? [typeof(CardPicturesCommand).Assembly.Location] : [];
    }

    static int RenderCards(string folder, HashSet<int> ids)
    {
        using var world = new World();
        using var window = new GameWindow(world, "Card Pictures", 320, 180);
        _ = new ExhibitRoom(world);
        foreach (var card in CardService.instance.catalogCards.allCatalogDataList)
        {
            var id = card.card.currentId;
            if (card.id.isGold || !ids.Contains(id.id))
                continue;
            var painting = CardArtist.Paint(CardService.instance.GetRequiredUICardData(id));
            while (!painting.IsCompleted)
                window.Step(1 / 60f);
            var (figure, behind) = painting.GetAwaiter().GetResult();
            Save(figure, $"{id.id}.webp");
            Save(behind, $"{id.id}-behind.webp");
            Textures.UnloadUnused();
        }
        return 0;

        void Save(SKImage picture, string name)
        {
            using var data = picture.Encode(SKEncodedImageFormat.Webp, Quality);
            File.WriteAllBytes(Path.Combine(folder, name), data.ToArray());
            picture.Dispose();
        }
    }
}
