/*
 * Puts anchor markers on the match interface, then starts the instructions that point at them.
 * SpawnMarker covers a whole area and moves the pivot to the edge that an overlay should touch.
 * SpawnPreviewCardMarkers instead places markers at fractions of the preview card, some of them
 * mere points. Both create their markers from the same prefab.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Blackboards;
using Korvu.Game.Tutorial.Overlays;
using SkiaSharp;
using static Korvu.Game.Tutorial.Anchors.MatchAnchors;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Plays the instructions of the tutorial match.</summary>
public sealed class MatchInstructionController : FTUEInstructionController<GameplayBlackboard>
{
    public Template ssAnchorMarkerPrefab = null!;

    public override void StartController()
    {
        // The markers come first because the base method starts the first instruction, which may
        // already need them.
        SpawnGameplayUIMarkers(Service.Get<UIPanelService>().GetPanel<PNL_GameplayUI>());
        base.StartController();
    }

    void SpawnGameplayUIMarkers(PNL_GameplayUI gameplayUI)
    {
        var (playerBlock, opponentBlock) = (gameplayUI.GetCurrentPlayerBlock(), gameplayUI.GetOpponentPlayerBlock());
        foreach (var (anchor, markedArea, pointingDirection) in
            (ReadOnlySpan<(MatchAnchors, RectTransform, UIOverlayOrientation)>)
        [
            (PlayerHealth, playerBlock.health, Down), (PlayerArmour, playerBlock.armour, Down),
            (PlayerBark, playerBlock.bark, Down), (PlayerWeapon, playerBlock.weapon, Down),
            (PlayerPower, playerBlock.power, Down),
            (OpponentHealth, opponentBlock.health, Down), (OpponentArmour, opponentBlock.armour, Down),
            (OpponentBark, opponentBlock.bark, Down), (OpponentWeapon, opponentBlock.weapon, Down),
            (OpponentPower, opponentBlock.power, Up),
            (MatchAnchors.EndTurnButton, gameplayUI.GetPlayerEndTurnButton(), Right),
        ])
            SpawnMarker(anchor, markedArea, pointingDirection);
        SpawnPreviewCardMarkers(gameplayUI.GetPreviewCard());
    }

    void SpawnPreviewCardMarkers(RectTransform previewCard)
    {
        // A number marker measures 2.9 disc radii each way, expressed as fractions of the card.
        // With a radius of 20 on a layout 400 wide and 600 high, that is 58 units, or 0.145 of the
        // width and about 0.097 of the height. Dividing by each side separately keeps the marker
        // square on a card with the layout's proportions.
        var relativeSizeOfNumberMarkers = new Vector2(1 / DetailedFaceLayout.Width, 1 / DetailedFaceLayout.Height)
            * DetailedFaceLayout.NumberDiscRadius * 2.9f;
        // Positions are fractions measured from the bottom left corner, so (0.5, 1) is the middle
        // of the top edge. A size of zero marks a point, and a size of one covers the whole card.
        foreach (var (anchor, relativePosition, relativeSize) in (ReadOnlySpan<(MatchAnchors, Vector2, Vector2)>)
        [
            (PreviewCardLeft, new(0, 0.5f), Vector2.Zero), (PreviewCardRight, new(1, 0.5f), Vector2.Zero),
            (PreviewCardTop, new(0.5f, 1), Vector2.Zero),
            (PreviewCardCenter, new(0.5f), Vector2.One), (PreviewCardContent, new(0.5f, 0.24f), new(0.84f, 0.2f)),
            (PreviewCardImage, new(0.5f, 0.64f), new(0.84f, 0.5f)),
            (PreviewCardCost, ToRelativePosition(DetailedFaceLayout.CostPosition), relativeSizeOfNumberMarkers),
            (PreviewCardAttack, ToRelativePosition(DetailedFaceLayout.AttackPosition), relativeSizeOfNumberMarkers),
            (PreviewCardStamina, ToRelativePosition(DetailedFaceLayout.LifePosition), relativeSizeOfNumberMarkers),
        ])
        {
            var marker = ssAnchorMarkerPrefab.Instantiate<AnchorMarker>(previewCard.Object);
            marker.SetMarkerAnchor(anchor);
            // The size is computed from the card's size at this moment, so the card must already
            // have its proper size.
            RectTransform.Of(marker.Object).Place(
                relativePosition, Vector2.Zero, relativeSize * previewCard.Size, pivot: new(0.5f));
        }

        // The layout measures Y downwards from the top, the markers upwards from the bottom. On a
        // layout 600 high, a Y of 150 becomes 0.75.
        static Vector2 ToRelativePosition(SKPoint point) =>
            new(point.X / DetailedFaceLayout.Width, 1 - point.Y / DetailedFaceLayout.Height);
    }

    /// <summary>
    /// The direction is the one in which the overlay points, so the pivot goes to the opposite
    /// edge: an overlay that points down touches the top edge of the area, and one that points left
    /// touches the right edge.
    /// </summary>
    void SpawnMarker(OverlayAnchor anchor, RectTransform markedArea, UIOverlayOrientation pointingDirection)
    {
        var marker = ssAnchorMarkerPrefab.Instantiate<AnchorMarker>(markedArea.Object);
        marker.SetMarkerAnchor(anchor);
        // The tutorial's overlays point at the pivot of the marker.
        var (pivot, relativeOffset) = pointingDirection switch
        {
            Left => (new Vector2(1, 0.5f), new Vector2(0.5f, 0)),
            Right => (new(0, 0.5f), new(-0.5f, 0)),
            Up => (new(0.5f, 0), new(0, -0.5f)),
            Down => (new(0.5f, 1), new(0, 0.5f)),
            _ => (new Vector2(0.5f), Vector2.Zero),
        };
        // Offset and pivot cancel each other out, so the marker covers exactly the marked area
        // whatever the direction. For Down on an area 100 high, the pivot lies 50 above the centre
        // and the marker extends 100 down from there. Changing one without the other would shift
        // the marker off its area.
        RectTransform.Of(marker.Object).Place(new(0.5f), relativeOffset * markedArea.Size, markedArea.Size, pivot);
    }
}
