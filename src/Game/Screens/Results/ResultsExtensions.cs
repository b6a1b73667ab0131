/*
 * Gives the result screens shared building blocks for their entrance. AddResultTitle creates an
 * empty title on a Theatre, ShowVictoryOrDefeat gives it text and style, and
 * AnimateCurtainsAndTitle schedules its arrival together with the curtains. ConsumeSkipInput and
 * SkipToNextOf serve to detect a skip and jump ahead in a timeline.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Results;

static class ResultsExtensions
{
    extension(Input input)
    {
        /// <summary>Consumes a key press, but not a click.</summary>
        public bool ConsumeSkipInput() => input.TouchCount > 0 && input.GetTouch(0).Phase == TouchPhase.Ended
            || input.ConsumePress(Key.Enter) || input.ConsumePress(Key.Space) || input.ConsumePress(Key.Escape);
    }

    extension(Timeline timeline)
    {
        // Expects ascending times. At 0.7 with stops 0.5, 1 and 2 it jumps to 1; the comparison is
        // strict, so a repeated call moves on to 2, and past the last stop nothing happens.
        public void SkipToNextOf(List<float> sortedTimes)
        {
            foreach (var time in sortedTimes)
                if (time > timeline.CurrentTime)
                {
                    timeline.CurrentTime = time;
                    return;
                }
        }

        // The stage comes forward at 0.6 because OpenCurtains, which runs until 0.55, puts it back
        // behind the curtains on each call. The title shrinks from 2.2 times its size to 1 while
        // it fades in.
        public Timeline AnimateCurtainsAndTitle(Theatre theatre, ArchedLabel title) => timeline
            .Animate(from: 0, to: 0.55f, theatre.OpenCurtains, Ease.OutCubic)
            .CallAt(0.6f, theatre.MoveStageInFrontOfCurtains)
            .Animate(0.45f, 0.85f, progress => title.Object.LocalScale = new(2.2f - 1.2f * progress), Ease.OutBack)
            .Animate(0.45f, 0.55f, progress => title.Get<Engine.Canvases.ArtworkImage>()!.Color =
                Color.White.WithAlpha(progress), Ease.Linear);
    }

    extension(ArchedLabel title)
    {
        public void ShowVictoryOrDefeat(bool hasWon) =>
            title.Set(hasWon ? LocIDs.PostBattle_Victory : LocIDs.PostBattle_Defeat, hasWon
                ? static text => new ArchedWord(text)
                : static text => new ArchedWord(text)
                {
                    TopColor = Color.Parse("#FFFFFF"), BottomColor = Color.Parse("#9DB8F0"),
                    RimColor = Color.Parse("#5A6CC8"),
                    ExtrusionColor = Color.Parse("#343F8E"), LetterTilt = 1.5f,
                });
    }

    extension(Theatre theatre)
    {
        public ArchedLabel AddResultTitle()
        {
            var titlePainting = theatre.Object.AddPainting(new ArchedWord(""), "Verdict");
            titlePainting.IsRaycastTarget = false;
            titlePainting.Area.Place(new(0.5f, 1), new(0, -14), new(750, 236));
            return titlePainting.Object.Add<ArchedLabel>();
        }
    }
}
