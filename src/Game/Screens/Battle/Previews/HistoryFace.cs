/*
 * Shows one participant of a deed as a small portrait: a card's picture, a player's creature or
 * the medal of a power. Both Show methods set the card, the ground and the creature, then end in
 * Mark, which adds the cross, the tint, the number and whether the face can be pressed. AddTo
 * builds the parts once; a face may then be shown again with other content, so what does not apply
 * is switched off and not merely left alone.
 */
using Korvu.Engine.Canvases;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.PlayerData;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using SkiaSharp;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Somebody who took part in a deed, in the colour of his side, with what he has come out of it with.</summary>
sealed class HistoryFace : Component
{
    static readonly Color Gone = Color.Parse("#EAE2E8");

    Painting ground = null!;
    Puppet hero = null!;
    SceneObject cross = null!;
    UILocLabelTextMesh change = null!;
    Button button = null!;
    /// <summary>
    /// What a press reports. NoCard stands for a player or a power, and Mark then makes the button
    /// inert.
    /// </summary>
    CardID card;

    public void Show(GameState match, Outcome told)
    {
        var player = match.GetPlayer(told.who.photonViewID);
        // A player who is not found counts as the other side and gets red.
        var side = player?.IsOurs == true ? Dyes.Blue : Dyes.Red;
        card = told.who.cardID;
        hero.Object.SetActive(card == NoCard);
        ground.Artwork = card == NoCard ? new HistoryMedal(side) : HistoryMedal.Of(side, CardService.instance.GetShownCard(card));
        if (card == NoCard && player?.korvuData is { } look)
            hero.Show(look, Pose.Face);
        Mark(told);
    }

    /// <summary>A creature's power strikes without a card.</summary>
    public void Show(RuntimePower power)
    {
        card = NoCard;
        hero.Object.SetActive(false);
        ground.Artwork = HudSide.PowerMedal(power.powerReference);
        Mark(default);
    }

    void Mark(Outcome told)
    {
        var hasFallen = told.fate == Fate.Falls;
        cross.SetActive(hasFallen);
        // White undoes the tint that a fallen one may have left on this face.
        ground.Color = hasFallen ? Gone : Color.White;
        told.Write(change);
        button.Interactable = card != NoCard;
    }

    internal static HistoryFace AddTo(SceneObject parent, float size, Action<CardID> onPress)
    {
        var area = parent.AddArea("Face");
        area.SizeDelta = new(size);
        return area.Object.Add<HistoryFace>(face =>
        {
            face.ground = area.Object.AddPainting(new HistoryMedal(Dyes.Blue), "Ground");
            face.ground.Area.Fill();
            face.hero = area.Object.AddCreature();
            face.hero.Area.Fill(5, 7, 5, -2);
            face.cross = area.Object.AddDrawing(PaintCross, 6, "Cross").Object;
            RectTransform.Of(face.cross).Fill(size * 0.14f, size * 0.14f, size * 0.14f, size * 0.14f);
            face.change = area.Object.AddText("", TypeStyle.Number with { Size = size * 0.56f });
            // On the lower edge, where it leaves the face free.
            face.change.Area.Between(Vector2.Zero, new(1, 0), -20, -size * 0.32f, -20, -size * 0.28f);
            face.button = area.Object.Add<Button>();
            // The card is read at the press, not here, so a reused face reports the one it shows
            // now.
            face.button.OnClick += () => onPress(face.card);
            area.Object.Add<Lift>();
        });
    }

    static void PaintCross(SKCanvas canvas, SKRect area)
    {
        // Both wide ink strokes are drawn before the narrower red ones, which leaves a rim of (10
        // - 5) / 2 = 2.5 on either side and no ink across the red where they meet.
        foreach (var (width, color) in (ReadOnlySpan<(float, SKColor)>)[(10, Craft.Ink), (5, Craft.Of("#FF4A3A"))])
        {
            using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, Color = color };
            canvas.DrawLine(area.Left, area.Top, area.Right, area.Bottom, paint);
            canvas.DrawLine(area.Right, area.Top, area.Left, area.Bottom, paint);
        }
    }
}
