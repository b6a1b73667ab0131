using Korvu.Game.Screens.Battle.Before;
using SkiaSharp;

namespace Korvu.Game.Screens.Results;

/// <summary>The stage on the screens after a match: a night sky, curtains, and a board at the lower edge.</summary>
sealed class Theatre : Component
{
    const float Closed = 760;

    Painting night = null!, left = null!, right = null!;
    SceneObject confetti = null!, nearConfetti = null!;
    int behindCurtains;

    /// <summary>The board at the lower edge. Widgets on it are added here.</summary>
    public SceneObject Board { get; private set; } = null!;

    /// <summary>The area between the curtains and the background.</summary>
    public SceneObject Stage { get; private set; } = null!;

    /// <summary>The area above the stage.</summary>
    public SceneObject Air { get; private set; } = null!;

    /// <param name="isRead">Whether there are texts on the stage, which confetti must not cover.</param>
    public void SetMood(bool isWon, bool isRead = false)
    {
        night.Artwork = new TheatreNight(isWon);
        confetti.SetActive(isWon);
        nearConfetti.SetActive(isWon && !isRead);
    }

    /// <summary>Opens the curtains.</summary>
    /// <param name="amount">0 if they are closed, 1 if they are open.</param>
    public void Open(float amount)
    {
        left.Area.SizeDelta = new(210 + Closed * (1 - amount), left.Area.SizeDelta.Y);
        right.Area.SizeDelta = left.Area.SizeDelta;
        Stage.SiblingIndex = behindCurtains;
    }

    /// <summary>
    /// Moves the stage in front of the curtains and the title, so that nothing hides a creature that jumps.
    /// </summary>
    public void StepForward() => Stage.SiblingIndex = Board.SiblingIndex - 1;

    public static Theatre AddTo(SceneObject root) => root.AddArea("Theatre").Fill().Object.Add<Theatre>(theatre =>
    {
        var all = theatre.Object;
        theatre.night = all.AddPainting(new TheatreNight(true), "Night");
        theatre.night.Area.Fill(-60, 0, -60, 0);
        theatre.confetti = all.AddConfetti();
        // The nearest confetti is still behind the winner and the chest.
        theatre.nearConfetti = all.AddNearConfetti();
        theatre.Stage = all.AddArea("Stage").Fill().Object;
        theatre.behindCurtains = theatre.Stage.SiblingIndex;
        (theatre.left, theatre.right) = (AddDrape(true), AddDrape(false));
        var valance = all.AddPainting(new Valance(Color.Parse("#D42E4C")), "Valance");
        valance.Area.Between(new(0, 1), Vector2.One, -4, -110, -4, 0);
        var light = all.AddPainting(new Vignette(), "Light");
        light.Area.Fill(-60, 0, -60, 0);
        light.RaycastTarget = false;
        theatre.Air = all.AddArea("Air").Fill().Object;
        theatre.Board = all.AddPainting(new Ledge(), "Board").Object;
        RectTransform.Of(theatre.Board).Between(Vector2.Zero, new(1, 0), -60, -10, -60, -170);

        Painting AddDrape(bool isLeft)
        {
            var drape = all.AddPainting(new Drape(isLeft), "Curtain");
            drape.RaycastTarget = false;
            drape.Area.At(new(isLeft ? 0 : 1, 1), default, new(210, 930));
            return drape;
        }
    });
}
