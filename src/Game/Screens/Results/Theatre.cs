/*
 * Builds and controls the scenery around a match result: background, confetti, curtains, stage and
 * ledge. AddTo creates the layers from back to front and keeps references to the ones that change
 * later. SetResult then picks the won or lost look, while OpenCurtains and
 * MoveStageInFrontOfCurtains drive the entrance by changing the curtain widths and the stage's
 * place among its siblings.
 */
using Korvu.Game.Screens.Battle.PreBattle;
using SkiaSharp;

namespace Korvu.Game.Screens.Results;

/// <summary>The scenery of the screens after a match.</summary>
sealed class Theatre : Component
{
    const float ClosedCurtainExtraWidth = 760;

    ArtworkImage background = null!, leftCurtain = null!, rightCurtain = null!;
    SceneObject confetti = null!, nearConfetti = null!;
    int siblingIndexBehindCurtains;

    public SceneObject StageEdge { get; private set; } = null!;
    public SceneObject Stage { get; private set; } = null!;
    public SceneObject HangingSignArea { get; private set; } = null!;

    public void SetResult(bool isWon, bool hasLessConfetti = false)
    {
        background.Artwork = new TheatreBackground(isWon);
        // Both confetti layers are off after a loss; hasLessConfetti drops just the near one after
        // a win.
        confetti.SetActive(isWon);
        nearConfetti.SetActive(isWon && !hasLessConfetti);
    }

    /// <summary>0 closes the curtains, and 1 opens them completely. Also puts the stage behind them.</summary>
    public void OpenCurtains(float openness)
    {
        // Both curtains share one width: 970 at openness 0, 590 at 0.5 and 210 at 1. The height is
        // carried over unchanged.
        leftCurtain.Area.SizeDelta = new(210 + ClosedCurtainExtraWidth * (1 - openness), leftCurtain.Area.SizeDelta.Y);
        rightCurtain.Area.SizeDelta = leftCurtain.Area.SizeDelta;
        Stage.SiblingIndex = siblingIndexBehindCurtains;
    }

    /// <summary>
    /// Takes the index just below the ledge, so the stage covers the curtains, valance and vignette
    /// while the ledge still covers the stage.
    /// </summary>
    public void MoveStageInFrontOfCurtains() => Stage.SiblingIndex = StageEdge.SiblingIndex - 1;

    public static Theatre AddTo(SceneObject root) => root.AddArea("Theatre").Fill().Object.Add<Theatre>(theatre =>
    {
        var theatreObject = theatre.Object;
        theatre.background = theatreObject.AddPainting(new TheatreBackground(IsMatchWon: true), "Night");
        theatre.background.Area.Fill(-60, 0, -60, 0);
        theatre.confetti = theatreObject.AddConfetti();
        theatre.nearConfetti = theatreObject.AddLargeConfetti();
        theatre.Stage = theatreObject.AddArea("Stage").Fill().Object;
        // Must be read before the curtains are added, while the stage is still the last child;
        // OpenCurtains returns the stage to this index.
        theatre.siblingIndexBehindCurtains = theatre.Stage.SiblingIndex;
        (theatre.leftCurtain, theatre.rightCurtain) = (AddCurtain(isLeft: true), AddCurtain(isLeft: false));
        var valance = theatreObject.AddPainting(new Valance(Color.Parse("#D42E4C")), "Valance");
        valance.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, -4, -110, -4, 0);
        var vignette = theatreObject.AddPainting(new Vignette(), "Vignette");
        vignette.Area.Fill(-60, 0, -60, 0);
        vignette.IsRaycastTarget = false;
        theatre.HangingSignArea = theatreObject.AddArea("Signs").Fill().Object;
        theatre.StageEdge = theatreObject.AddPainting(new Ledge(), "Board").Object;
        RectTransform.Of(theatre.StageEdge).SetAnchorsAndMargins(Vector2.Zero, new(1, 0), -60, -10, -60, -170);

        ArtworkImage AddCurtain(bool isLeft)
        {
            var curtain = theatreObject.AddPainting(new Curtain(isLeft), "Curtain");
            curtain.IsRaycastTarget = false;
            curtain.Area.Place(new(isLeft ? 0 : 1, 1), default, new(210, 930));
            return curtain;
        }
    });
}
