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
    const int StarsPerDegree = 3, GrandMasterStars = 9, DegreesPerBelt = 5;
    const float timeBetweenStarAnimation = 0.4f, timeBetweenDegreeAnimation = 0.4f, ColorSeconds = 0.3f;

    static readonly ColorLibrary colors = new();

    readonly List<RankSlot> rankStars = [];

    /// <summary>One mark for each degree of the belt.</summary>
    readonly List<RankSlot> rankBelts = [];

    Painting beltImage = null!;
    UILocLabelTextMesh graduatedBeltName = null!;
    SceneObject graduatedToText = null!, demotedToText = null!, banner = null!;
    EndOfRoundInformation? eorInfo;
    Action? completeCallback;
    Routine? animation;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank, static panel =>
        {
            var cloth = panel.Object.AddPainting(new ClothSheet(Color.Parse("#4A2C9A"))
            {
                PointLength = 76, Folds = 4, ShadowSize = 22,
            }, "Banner");
            cloth.Area.Place(new(0, 1), new(96, -168), new(344, 690));
            panel.banner = cloth.Object;
            var rod = panel.banner.AddPainting(new WoodBoard(Palette.Pine) { CornerRadius = 16, Thickness = 0 }, "Rod");
            rod.Area.Place(new(0.5f, 1), default, new(410, 36), new(0.5f));
            rod.Object.AddRopes(190);
            panel.banner.Add<SwingAnimation>(swing => swing.RopeLength = 170);
            panel.beltImage = panel.banner.AddPainting(new TiedBelt(), "Belt");
            panel.beltImage.Area.Place(new(0.5f, 1), new(0, -74), new(290, 190));
            panel.graduatedBeltName = panel.banner.AddText("", TextStyle.Title with { Size = 46 });
            panel.graduatedBeltName.Area.Place(new(0.5f, 1), new(0, -258), new(294, 64));
            panel.graduatedToText = AddResultSign("upgrade", Tone.Gold);
            panel.demotedToText = AddResultSign("feather", Tone.Plum);
            for (var i = 0; i < DegreesPerBelt; i++)
                panel.rankBelts.Add(RankSlot.AddTo(panel.banner, new((i - 2) * 58, -350), 46, RankSlot.DegreeMark));
            for (var i = 0; i < GrandMasterStars; i++)
                panel.rankStars.Add(RankSlot.AddTo(panel.banner,
                    new((i % 3 - 1) * 96, -432 - i / 3 * 74), 80, RankSlot.Star));

            SceneObject AddResultSign(string icon, Tone tone)
            {
                var disc = panel.banner.AddDisc(tone);
                disc.Area.Place(Vector2.One, new(10, 10), new(96), new(0.5f));
                disc.Object.AddIcon(icon).Area.Fill(16, 16, 16, 16);
                disc.Object.SetActive(false);
                return disc.Object;
            }
        });

    public void Set(EndOfRoundInformation info, Action onComplete) =>
        (eorInfo, completeCallback) = (info, onComplete);

    /// <summary>Shows the rank that the player had before the match.</summary>
    public void InitialSetup()
    {
        var previousRank = eorInfo!.previousRankInfo;
        beltImage.Color = colors.GetColorRankBelt(previousRank.beltColor);
        ShowName(previousRank.beltColor);
        for (var i = 0; i < rankStars.Count; i++)
        {
            rankStars[i].Object.SetActive(i < StarsPerDegree || previousRank.beltColor == RankBelt.GrandMaster);
            rankStars[i].Setup(i < previousRank.stars);
        }
        for (var i = 0; i < rankBelts.Count; i++)
            rankBelts[i].Setup(i + 1 < previousRank.degree);
    }

    /// <summary>Ends the animation, if there is one.</summary>
    public void Skip()
    {
        if (animation is null)
            return;
        animation.Stop();
        Complete();
    }

    /// <summary>Does nothing, because the banner has neither the title nor the text of a popup.</summary>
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
            animation = StartRoutine(AnimateRankChange(eorInfo.previousRankInfo, eorInfo.newRankInfo));
    }

    void ShowName(RankBelt belt)
    {
        graduatedBeltName.Set(new LocID($"Txt_{belt}"));
        graduatedBeltName.TextColour = Color.Lerp(colors.GetColorRankBelt(belt), Color.White, 0.35f);
    }

    IEnumerator AnimateRankChange(RankInfo previousRank, RankInfo newRank)
    {
        ShowName(newRank.beltColor);
        var soundSuffix = newRank.rankInt - previousRank.rankInt > 1 ? "TwoStars" : "";
        if (newRank.beltColor < previousRank.beltColor)
        {
            yield return StartRoutine(AnimateStarsAndDegrees(previousRank, newRank));
            yield return Wait.Seconds(1);
            demotedToText.SetActive(true);
            BounceBelt();
            yield return Wait.Seconds(3.9f);
        }
        else if (newRank.beltColor > previousRank.beltColor)
        {
            graduatedToText.SetActive(true);
            BounceBelt();
            World.Audio.Play("UpgradeBelt" + soundSuffix);
            yield return Wait.Seconds(2.55f);
            yield return StartRoutine(AnimateStarsAndDegrees(previousRank, newRank));
            yield return Wait.Seconds(5.5f);
        }
        else if (newRank.degree > previousRank.degree)
        {
            BounceBelt();
            World.Audio.Play("UpgradeDegree" + soundSuffix);
            yield return Wait.Seconds(2.55f);
            yield return StartRoutine(AnimateStarsAndDegrees(previousRank, newRank));
            yield return Wait.Seconds(3.5f);
        }
        else
        {
            yield return StartRoutine(AnimateStarsAndDegrees(previousRank, newRank));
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

    IEnumerator AnimateStarsAndDegrees(RankInfo previousRank, RankInfo newRank)
    {
        var beltDifference = newRank.beltColor - previousRank.beltColor;
        if (beltDifference > 0 || (newRank.rankInt > previousRank.rankInt && newRank.degree > previousRank.degree))
        {
            for (var i = 0; i < StarsPerDegree; i++)
            {
                rankStars[i].Gain();
                yield return Wait.Seconds(timeBetweenStarAnimation);
                World.Audio.Play(i == 0 ? "EOR_Star_1" : "EOR_Star_2");
            }
            yield return Wait.Seconds(timeBetweenStarAnimation);
            rankStars.ForEach(static star => star.Setup(false));
            if (beltDifference != 0)
                rankBelts.ForEach(static mark => mark.Setup(false));
            yield return StartRoutine(ChangeBeltColor(newRank.beltColor));
        }
        else if (beltDifference < 0)
        {
            rankBelts.ForEach(static mark => mark.Setup(true));
            rankStars.ForEach(static star => star.Setup(true));
            yield return StartRoutine(ChangeBeltColor(newRank.beltColor));
        }
        for (var i = 0; i < rankBelts.Count; i++)
        {
            if (i + 1 < newRank.degree)
                rankBelts[i].Gain();
            else
                rankBelts[i].Lose();
            World.Audio.Play(i + 1 < newRank.degree ? "EOR_Add" : "EOR_Remove");
            yield return Wait.Seconds(timeBetweenDegreeAnimation);
        }
        for (var i = 0; i < rankStars.Count; i++)
        {
            var (star, isOwned) = (rankStars[i], i < newRank.stars);
            if (i >= StarsPerDegree && previousRank.beltColor != RankBelt.GrandMaster)
            {
                star.Setup(false);
                continue;
            }
            star.Object.SetActive(true);
            if (isOwned)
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
        yield return Tween.Start(beltImage.Object, ColorSeconds,
            amount => beltImage.Color = Color.Lerp(from, to, amount));
        World.Audio.Play("EOR_BeltChange");
    }

    void BounceBelt()
    {
        beltImage.Object.LocalScale = new(1.25f);
        beltImage.Object.ScaleTo(1, 0.6f).WithEase(Ease.OutElastic);
    }

    /// <summary>A slot for a star or for the mark of a degree.</summary>
    sealed class RankSlot : Component
    {
        Image symbol = null!;
        bool isFilled;

        internal static readonly Sprite Star = Paint(Emblems.CreateStar(new(50, 50), 5, 42, 21), "#FFF0A0", "#FFA21F");
        internal static readonly Sprite DegreeMark =
            Paint(Skia.RoundRect(Skia.Rect(32, 12, 36, 76), 10), "#FFF0A0", "#F2B13A");

        static readonly Sprite emptyStar = Paint(Emblems.CreateStar(new(50, 50), 5, 42, 21), "#3A2270", "#2A1658"),
            emptyDegreeMark = Paint(Skia.RoundRect(Skia.Rect(32, 12, 36, 76), 10), "#3A2270", "#2A1658");

        public static RankSlot AddTo(SceneObject banner, Vector2 position, float size, Sprite sprite)
        {
            var slot = banner.AddImage(sprite == Star ? emptyStar : emptyDegreeMark, "Slot");
            slot.Area.Place(new(0.5f, 1), position, new(size), new(0.5f));
            var symbol = slot.Object.AddImage(sprite, "Star");
            symbol.Area.Fill();
            return slot.Object.Add<RankSlot>(rankSlot => rankSlot.symbol = symbol);
        }

        public void Setup(bool filled)
        {
            symbol.Object.KillTweens();
            isFilled = filled;
            symbol.Object.LocalScale = new(filled ? 1 : 0);
        }

        public void Gain()
        {
            if (!isFilled)
                symbol.Object.LocalScale = new(1.7f);
            isFilled = true;
            symbol.Object.ScaleTo(1, 0.25f).WithEase(Ease.OutBack);
        }

        public void Lose()
        {
            if (isFilled)
                symbol.Object.ScaleTo(0, 0.25f).WithEase(Ease.InBack);
            isFilled = false;
        }

        static Sprite Paint(SKPath shape, string top, string bottom) => new(100, 100, canvas =>
        {
            canvas.Stroke(shape, Skia.Ink, 13);
            canvas.Fill(shape, Skia.Hex(top), Skia.Hex(bottom));
        });
    }
}
