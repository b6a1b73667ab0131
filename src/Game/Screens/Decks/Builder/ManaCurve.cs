/*
 * Draws a deck's costs as a row of bars, one for each cost. AddTo builds a column for each cost,
 * with an empty bar, a filled bar and, if wanted, the cost as a label. Show counts the deck's
 * cards with CountCardsByCost and sets how far each filled bar rises, animated when the chart is
 * active.
 */
using Korvu.Engine.Tweens;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>A bar chart with the number of cards for each cost.</summary>
public sealed class ManaCurve : Component
{
    /// <summary>The costs go from 0 to 10.</summary>
    public const int CostCount = 11;

    static readonly Sprite FilledBar = new(40, 80, static canvas =>
    {
        using var bar = Skia.RoundRect(SKRect.Create(40, 80), 7);
        canvas.FillWithGradient(bar, Skia.Hex("#6FE0D0"), Skia.Hex("#1F8F98"));
        canvas.DrawBevel(bar, 4, SKColors.White.WithOpacity(0.7f), Skia.Hex("#0F5058").WithOpacity(0.5f));
    });

    static readonly Sprite EmptyBar = new(40, 80, static canvas =>
    {
        using var bar = Skia.RoundRect(SKRect.Create(40, 80), 7);
        canvas.Fill(bar, Skia.Hex("#DDB684").WithOpacity(0.6f));
    });

    /// <summary>
    /// The index of a bar is its cost. Show reads a count for each bar, so there must be no more
    /// than CostCount of them.
    /// </summary>
    public List<Image> allBars { get; } = [];

    internal static ManaCurve AddTo(SceneObject parent, bool showsCosts)
    {
        var curveArea = parent.AddArea("Curve");
        var labelHeight = showsCosts ? 34 : 0;
        return curveArea.Object.Add<ManaCurve>(curve =>
        {
            for (var cost = 0; cost < CostCount; cost++)
            {
                var column = curveArea.Object.AddArea("Cost");
                // Each column takes an eleventh of the width; cost 3 spans 3/11 to 4/11. The casts
                // matter, because integer division would give 0 for nearly all of these anchors.
                column.SetAnchorsAndMargins(new(cost / (float)CostCount, 0), new((cost + 1) / (float)CostCount, 1),
                    left: 2, right: 2);
                column.Object.AddImage(EmptyBar, "Hollow").Area.Fill(bottom: labelHeight);
                var bar = column.Object.AddImage(FilledBar, "Bar");
                (bar.FillDirection, bar.FillAmount) = (FillDirection.BottomToTop, 0);
                bar.Area.Fill(bottom: labelHeight);
                curve.allBars.Add(bar);
                if (showsCosts)
                    column.Object.AddText($"{cost}", TextStyle.Body with { Size = 28 })
                        .Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: -8, bottom: -4,
                            right: -8, top: -labelHeight);
            }
        });
    }

    public void Show(Deck? deck)
    {
        var cardCounts = CountCardsByCost(deck);
        // The tallest bar is full and the others are relative to it: with at most 8 cards at one
        // cost, 2 cards fill a quarter. The minimum of 1 prevents a division by zero for an empty
        // deck.
        var largestCardCount = Math.Max(1, cardCounts.Max());
        for (var cost = 0; cost < allBars.Count; cost++)
        {
            var bar = allBars[cost];
            var (oldFillAmount, newFillAmount) = (bar.FillAmount, cardCounts[cost] / (float)largestCardCount);
            // Stops a running animation, which would otherwise keep overwriting the fill. The new
            // one starts from the fill reached so far.
            bar.Object.KillTweens();
            if (Object.IsActive && oldFillAmount != newFillAmount)
                Tween.Start(bar.Object, 0.3f,
                        progress => bar.FillAmount = oldFillAmount + (newFillAmount - oldFillAmount) * progress)
                    .WithEase(Ease.OutBack);
            else
                bar.FillAmount = newFillAmount;
        }
    }

    /// <summary>
    /// Counts copies, not entries, so an entry with amount 2 adds 2. Entries without copies, cards
    /// that aren't found and costs outside 0 to 10 are left out, and a null deck gives only zeros.
    /// </summary>
    public static int[] CountCardsByCost(Deck? deck)
    {
        var cardCounts = new int[CostCount];
        foreach (var entry in deck?.cards ?? [])
            if (entry.amount > 0
                && CardService.instance.GetCard(entry.id) is { manaCost: >= 0 and < CostCount and var cost })
                cardCounts[cost] += entry.amount;
        return cardCounts;
    }
}
