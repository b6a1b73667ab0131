/*
 * Lays out a centred row of sockets and paints each as an empty hole, a gem or a coin. Setting
 * SocketCount prepares the row, and FillSocket then swaps the artwork of one socket and lets it
 * pop. The artwork itself records whether a socket is filled, so no separate state is kept.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A row of sockets that fill with gems and coins while rewards are revealed.</summary>
sealed class RarityGemRow : Component
{
    const float MaxSpacing = 92;

    readonly List<ArtworkImage> sockets = [];

    /// <summary>Setting the count empties all sockets.</summary>
    public int SocketCount
    {
        set
        {
            // Sockets are only added, and surplus ones are deactivated below, so a later, larger
            // count can use them again.
            while (sockets.Count < value)
                sockets.Add(Object.AddPainting(new GemSocket(null), "Gem"));
            var spacing = MathF.Min(MaxSpacing, this.Area.Size.X / Math.Max(1, value));
            for (var i = 0; i < sockets.Count; i++)
            {
                sockets[i].Object.SetActive(i < value);
                sockets[i].Artwork = new GemSocket(null);
                // Centres the row around 0: three sockets at a spacing of 92 lie at -92, 0 and 92.
                sockets[i].Area.Place(new(0.5f), new((i - (value - 1) / 2f) * spacing, 0), new(spacing * 0.72f));
            }
        }
    }

    public void FillSocket(int index, CardRarityEnum rarity, bool isCoin)
    {
        // A filled socket keeps its first content and does not pop again.
        if (sockets[index].Artwork is GemSocket { Rarity: not null })
            return;
        sockets[index].Artwork = new GemSocket(rarity, isCoin);
        sockets[index].Object.LocalScale = new(1.7f);
        sockets[index].Object.ScaleTo(1, 0.35f).WithEase(Ease.OutBack);
    }

    /// <summary>Without a rarity, the socket is empty.</summary>
    sealed record GemSocket(CardRarityEnum? Rarity, bool IsCoin = false) : Artwork
    {
        /// <summary>
        /// The glow reaches 1.9 radii. At a spacing of 92 the radius is about 33, so it passes the
        /// edge by about 30.
        /// </summary>
        public override Vector4 Overhang => new(34);

        public override void Paint(SKCanvas canvas, SKRect area)
        {
            var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2);
            using var hole = Skia.Circle(x, y, radius * 0.8f);
            canvas.DrawRing(x, y, radius * 0.88f, width: radius * 0.2f);
            canvas.FillWithGradient(hole, Skia.Hex("#1E0C2C"), Skia.Hex("#43224E"));
            if (Rarity is not { } rarity)
                return;
            if (IsCoin)
            {
                canvas.DrawCoin(x, y, radius * 0.7f);
                return;
            }
            var color = Emblems.GetRarityColor(rarity);
            canvas.DrawGlow(x, y, radius * 1.9f, color, strength: 0.7f);
            using var gem = Emblems.CreateGemShape(new(x, y), rarity, radius * 0.66f);
            canvas.Stroke(gem, Skia.Ink, radius * 0.16f);
            canvas.FillWithGradient(gem, color.Lighten(0.6f), color);
        }
    }
}
