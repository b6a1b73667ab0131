using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using SkiaSharp;
using static Korvu.Game.Battle.Match.MatchmakingRanking;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// A banner that shows the player's rank after a ranked match: the belt, its degrees, and the stars towards the next
/// degree.
/// </summary>
public sealed class PNL_PostBattle_Rank : UIPanel_Popup
{
    const int ShownStars = 3, MaxStars = 9, Degrees = 5;
    const float timeBetweenStarAnimation = 0.4f, timeBetweenDegreeAnimation = 0.4f, ColorTime = 0.3f;

    static readonly ColorLibrary colors = new();

    readonly List<StarSlot> rankStars = [], rankBelts = [];
    Painting beltImage = null!;
    UILocLabelTextMesh graduatedBeltName = null!;
    SceneObject graduatedToText = null!, demotedToText = null!, banner = null!;
    EndOfRoundInformation? eorInfo;
    Action? completeCallback;
    Routine? animation;

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank, static panel =>
        {
            var cloth = panel.Object.AddPainting(new ClothSheet(Color.Parse("#4A2C9A"))
            {
                PointLength = 76, Folds = 4, Shadow = 22,
            }, "Banner");
            cloth.Area.At(new(0, 1), new(96, -168), new(344, 690));
            panel.banner = cloth.Object;
            var rod = panel.banner.AddPainting(new WoodBoard(Palette.Pine) { Radius = 16, Thickness = 0 }, "Rod");
            rod.Area.At(new(0.5f, 1), default, new(410, 36), new(0.5f));
            rod.Object.AddRopes(190);
            panel.banner.Add<SwingAnimation>(swing => swing.RopeLength = 170);
            panel.beltImage = panel.banner.AddPainting(new TiedBelt(), "Belt");
            panel.beltImage.Area.At(new(0.5f, 1), new(0, -74), new(290, 190));
            panel.graduatedBeltName = panel.banner.AddText("", TextStyle.Title with { Size = 46 });
            panel.graduatedBeltName.Area.At(new(0.5f, 1), new(0, -258), new(294, 64));
            panel.graduatedToText = AddResultSign("upgrade", Tone.Gold);
            panel.demotedToText = AddResultSign("feather", Tone.Plum);
            for (var i = 0; i < Degrees; i++)
                panel.rankBelts.Add(StarSlot.AddTo(panel.banner, new((i - 2) * 58, -350), 46, StarSlot.Mark));
            for (var i = 0; i < MaxStars; i++)
                panel.rankStars.Add(StarSlot.AddTo(panel.banner,
                    new((i % 3 - 1) * 96, -432 - i / 3 * 74), 80, StarSlot.Star));

            SceneObject AddResultSign(string icon, Tone tone)
            {
                var disc = panel.banner.AddDisc(tone);
                disc.Area.At(Vector2.One, new(10, 10), new(96), new(0.5f));
                disc.Object.AddIcon(icon).Area.Fill(16, 16, 16, 16);
                disc.Object.SetActive(false);
                return disc.Object;
            }
        });

    public void Set(EndOfRoundInformation info, Action _completeCallback) =>
        (eorInfo, completeCallback) = (info, _completeCallback);

    /// <summary>Shows the rank before the match.</summary>
    public void InitialSetup()
    {
        var before = eorInfo!.previousRankInfo;
        beltImage.Color = colors.GetColorRankBelt(before.beltColor);
        ShowName(before.beltColor);
        for (var i = 0; i < rankStars.Count; i++)
        {
            rankStars[i].Object.SetActive(i < ShownStars || before.beltColor == RankBelt.GrandMaster);
            rankStars[i].Setup(i < before.stars);
        }
        for (var i = 0; i < rankBelts.Count; i++)
            rankBelts[i].Setup(i + 1 < before.degree);
    }

    /// <summary>Ends the animation, if there is one.</summary>
    public void Skip()
    {
        if (animation is null)
            return;
        animation.Stop();
        Complete();
    }

    /// <summary>The banner has no texts of its own.</summary>
    public override void ApplyPopupSettings(PopupSettings _settings) { }

    protected override void OnTurnOn()
    {
        graduatedToText.SetActive(false);
        demotedToText.SetActive(false);
        if (eorInfo is not null)
            InitialSetup();
        World.Audio.Play("ANM_RankNew_On");
    }

    protected override void OnShown()
    {
        if (eorInfo is not null)
            animation = StartRoutine(AnimationQueue(eorInfo.previousRankInfo, eorInfo.newRankInfo));
    }

    void ShowName(RankBelt belt)
    {
        graduatedBeltName.Set(new LocID($"Txt_{belt}"));
        graduatedBeltName.TextColour = Color.Lerp(colors.GetColorRankBelt(belt), Color.White, 0.35f);
    }

    IEnumerator AnimationQueue(RankInfo before, RankInfo after)
    {
        ShowName(after.beltColor);
        var suffix = after.rankInt - before.rankInt > 1 ? "TwoStars" : "";
        if (after.beltColor < before.beltColor)
        {
            yield return StartRoutine(AnimateStars(before, after));
            yield return Wait.Seconds(1);
            demotedToText.SetActive(true);
            BounceBelt();
            yield return Wait.Seconds(3.9f);
        }
        else if (after.beltColor > before.beltColor)
        {
            graduatedToText.SetActive(true);
            BounceBelt();
            World.Audio.Play("UpgradeBelt" + suffix);
            yield return Wait.Seconds(2.55f);
            yield return StartRoutine(AnimateStars(before, after));
            yield return Wait.Seconds(5.5f);
        }
        else if (after.degree > before.degree)
        {
            BounceBelt();
            World.Audio.Play("UpgradeDegree" + suffix);
            yield return Wait.Seconds(2.55f);
            yield return StartRoutine(AnimateStars(before, after));
            yield return Wait.Seconds(3.5f);
        }
        else
        {
            yield return StartRoutine(AnimateStars(before, after));
            yield return Wait.Seconds(3);
        }
        yield return Wait.Seconds(0.2f);
        Complete();
    }

    void Complete()
    {
        animation = null;
        completeCallback?.Invoke();
    }

    IEnumerator AnimateStars(RankInfo before, RankInfo after)
    {
        var beltDifference = after.beltColor - before.beltColor;
        if (beltDifference > 0 || (after.rankInt > before.rankInt && after.degree > before.degree))
        {
            for (var i = 0; i < ShownStars; i++)
            {
                rankStars[i].Gain();
                yield return Wait.Seconds(timeBetweenStarAnimation);
                World.Audio.Play(i == 0 ? "EOR_Star_1" : "EOR_Star_2");
            }
            yield return Wait.Seconds(timeBetweenStarAnimation);
            rankStars.ForEach(static star => star.Setup(false));
            if (beltDifference != 0)
                rankBelts.ForEach(static mark => mark.Setup(false));
            yield return StartRoutine(ChangeBeltColor(after.beltColor));
        }
        else if (beltDifference < 0)
        {
            rankBelts.ForEach(static mark => mark.Setup(true));
            rankStars.ForEach(static star => star.Setup(true));
            yield return StartRoutine(ChangeBeltColor(after.beltColor));
        }
        for (var i = 0; i < rankBelts.Count; i++)
        {
            if (i + 1 < after.degree)
                rankBelts[i].Gain();
            else
                rankBelts[i].Lose();
            World.Audio.Play(i + 1 < after.degree ? "EOR_Add" : "EOR_Remove");
            yield return Wait.Seconds(timeBetweenDegreeAnimation);
        }
        for (var i = 0; i < rankStars.Count; i++)
        {
            var (star, isGained) = (rankStars[i], i < after.stars);
            if (i >= ShownStars && before.beltColor != RankBelt.GrandMaster)
            {
                star.Setup(false);
                continue;
            }
            star.Object.SetActive(true);
            if (isGained)
            {
                star.Gain();
                yield return Wait.Seconds(timeBetweenStarAnimation);
                World.Audio.Play("EOR_GainStar");
                yield return Wait.Seconds(timeBetweenStarAnimation);
            }
            else
            {
                star.Lose();
                World.Audio.Play("EOR_LoseStar");
                yield return Wait.Seconds(2 * timeBetweenStarAnimation);
            }
        }
    }

    IEnumerator ChangeBeltColor(RankBelt belt)
    {
        var (from, to) = (beltImage.Color, colors.GetColorRankBelt(belt));
        yield return Tween.Of(beltImage.Object, ColorTime, amount => beltImage.Color = Color.Lerp(from, to, amount));
        World.Audio.Play("EOR_BeltChange");
    }

    /// <summary>Lets the belt bounce.</summary>
    void BounceBelt()
    {
        beltImage.Object.LocalScale = new(1.25f);
        beltImage.Object.ScaleTo(1, 0.6f).With(Ease.OutElastic);
    }

    /// <summary>A place for a star or a degree, which can appear and disappear with an animation.</summary>
    sealed class StarSlot : Component
    {
        Image symbol = null!;
        bool isOn;

        internal static readonly Sprite Star = Paint(Emblems.CreateStar(new(50, 50), 5, 42, 21), "#FFF0A0", "#FFA21F");
        internal static readonly Sprite Mark =
            Paint(Skia.RoundRect(Skia.Rect(32, 12, 36, 76), 10), "#FFF0A0", "#F2B13A");

        static readonly Sprite emptyStar = Paint(Emblems.CreateStar(new(50, 50), 5, 42, 21), "#3A2270", "#2A1658"),
            emptyMark = Paint(Skia.RoundRect(Skia.Rect(32, 12, 36, 76), 10), "#3A2270", "#2A1658");

        public static StarSlot AddTo(SceneObject banner, Vector2 position, float size, Sprite sprite)
        {
            var slot = banner.AddImage(sprite == Star ? emptyStar : emptyMark, "Slot");
            slot.Area.At(new(0.5f, 1), position, new(size), new(0.5f));
            var symbol = slot.Object.AddImage(sprite, "Star");
            symbol.Area.Fill();
            return slot.Object.Add<StarSlot>(starSlot => starSlot.symbol = symbol);
        }

        public void Setup(bool on)
        {
            symbol.Object.KillTweens();
            isOn = on;
            symbol.Object.LocalScale = new(on ? 1 : 0);
        }

        public void Gain()
        {
            if (!isOn)
                symbol.Object.LocalScale = new(1.7f);
            isOn = true;
            symbol.Object.ScaleTo(1, 0.25f).With(Ease.OutBack);
        }

        public void Lose()
        {
            if (isOn)
                symbol.Object.ScaleTo(0, 0.25f).With(Ease.InBack);
            isOn = false;
        }

        static Sprite Paint(SKPath shape, string top, string bottom) => new(100, 100, canvas =>
        {
            canvas.Stroke(shape, Skia.Ink, 13);
            canvas.Fill(shape, Skia.Hex(top), Skia.Hex(bottom));
        });
    }
}
