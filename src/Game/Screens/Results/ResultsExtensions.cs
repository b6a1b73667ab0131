using Korvu.Engine.Inputs;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Results;

/// <summary>Helpers for the screens after a match.</summary>
static class ResultsExtensions
{
    extension(Input input)
    {
        /// <summary>
        /// Whether the player has just tapped or pressed a key to skip something. The key press has no other effect.
        /// </summary>
        public bool ConsumeSkipPress() => input.TouchCount > 0 && input.GetTouch(0).Phase == TouchPhase.Ended
            || input.ConsumePress(Key.Enter) || input.ConsumePress(Key.Space) || input.ConsumePress(Key.Escape);
    }

    extension(Timeline timeline)
    {
        /// <summary>Jumps to the next of these times. Does nothing if all of them have passed.</summary>
        public void SkipToNext(List<float> times)
        {
            foreach (var time in times)
                if (time > timeline.Elapsed)
                {
                    timeline.Elapsed = time;
                    return;
                }
        }

        /// <summary>Adds the start of the animation: the curtains open, and the title appears.</summary>
        public Timeline AddOpening(Theatre theatre, DecoratedWord word) => timeline
            .Animate(0, 0.55f, theatre.Open, Ease.OutCubic)
            .SignalAt(0.6f, theatre.MoveStageToFront)
            .Animate(0.45f, 0.85f, amount => word.Object.LocalScale = new(2.2f - 1.2f * amount), Ease.OutBack)
            .Animate(0.45f, 0.55f, amount => word.Get<Engine.Canvases.Painting>()!.Color =
                Color.White.WithAlpha(amount), Ease.Linear);
    }

    extension(DecoratedWord word)
    {
        /// <summary>Shows the result as a title, in gold for a victory and in pale blue for a defeat.</summary>
        public void ShowResult(bool isWon) =>
            word.Set(isWon ? LocIDs.PostBattle_Victory : LocIDs.PostBattle_Defeat, isWon
                ? static text => new ArchedWord(text)
                : static text => new ArchedWord(text)
                {
                    TopColor = Color.Parse("#FFFFFF"), BottomColor = Color.Parse("#9DB8F0"),
                    RimColor = Color.Parse("#5A6CC8"),
                    SideColor = Color.Parse("#343F8E"), Tilt = 1.5f,
                });
    }

    extension(Theatre theatre)
    {
        /// <summary>Adds the title for the result of the match, in front of the stage.</summary>
        public DecoratedWord AddResultTitle()
        {
            var word = theatre.Object.AddPainting(new ArchedWord(""), "Verdict");
            word.IsRaycastTarget = false;
            word.Area.Place(new(0.5f, 1), new(0, -14), new(750, 236));
            return word.Object.Add<DecoratedWord>();
        }
    }
}
