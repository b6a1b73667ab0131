using Korvu.Engine.Tweens;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>A bar chart with the number of cards for each cost. The highest bar is always full.</summary>
public sealed class ManaCurve : Component
{
    /// <summary>There is a bar for each cost from 0 to 10.</summary>
    public const int CostCount = 11;

    static readonly Sprite FilledBar = new(40, 80, static canvas =>
    {
        using var bar = Skia.RoundRect(SKRect.Create(40, 80), 7);
        canvas.Fill(bar, Skia.Hex("#6FE0D0"), Skia.Hex("#1F8F98"));
        canvas.DrawBevel(bar, 4, SKColors.White.WithOpacity(0.7f), Skia.Hex("#0F5058").WithOpacity(0.5f));
    });

    static readonly Sprite EmptyBar = new(40, 80, static canvas =>
    {
        using var bar = Skia.RoundRect(SKRect.Create(40, 80), 7);
        canvas.Fill(bar, Skia.Hex("#DDB684").WithOpacity(0.6f));
    });

    public List<Image> allBars { get; } = [];

    internal static ManaCurve AddTo(SceneObject parent, bool showsCosts)
    {
        var area = parent.AddArea("Curve");
        return area.Object.Add<ManaCurve>(curve =>
        {
            for (var cost = 0; cost < CostCount; cost++)
            {
                var column = area.Object.AddArea("Cost");
                column.FillPart(new(cost / (float)CostCount, 0), new((cost + 1) / (float)CostCount, 1), 2, 0, 2, 0);
                column.Object.AddImage(EmptyBar, "Hollow").Area.Fill(0, showsCosts ? 34 : 0);
                var bar = column.Object.AddImage(FilledBar, "Bar");
                (bar.FillDirection, bar.FillAmount) = (FillDirection.BottomToTop, 0);
                bar.Area.Fill(0, showsCosts ? 34 : 0);
                curve.allBars.Add(bar);
                if (showsCosts)
                    column.Object.AddText($"{cost}", TextStyle.Body with { Size = 28 })
                        .Area.FillPart(Vector2.Zero, new(1, 0), -8, -4, -8, -34);
            }
        });
    }

    /// <summary>Animates the bars to their new values.</summary>
    public void Show(Deck? deck)
    {
        var counts = CountCardsByCost(deck);
        var largestCount = Math.Max(1, counts.Max());
        for (var cost = 0; cost < allBars.Count; cost++)
        {
            var (bar, from, to) = (allBars[cost], allBars[cost].FillAmount, counts[cost] / (float)largestCount);
            bar.Object.KillTweens();
            if (Object.IsActive && from != to)
                Tween.Start(bar.Object, 0.3f, amount => bar.FillAmount = from + (to - from) * amount)
                    .WithEase(Ease.OutBack);
            else
                bar.FillAmount = to;
        }
    }

    public static int[] CountCardsByCost(Deck? deck)
    {
        var counts = new int[CostCount];
        foreach (var entry in deck?.cards ?? [])
            if (entry.amount > 0
                && CardService.instance.GetCard(entry.id) is { manaCost: >= 0 and < CostCount and var cost })
                counts[cost] += entry.amount;
        return counts;
    }
}
