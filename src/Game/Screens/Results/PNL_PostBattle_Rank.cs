/*
 * Shows a rank change on a hanging banner with a belt, five degree marks and up to nine stars. Set
 * must supply the match first; OnTurnOn then puts up the old rank, and OnShown starts the routine
 * that animates to the new one. AnimateRankChange picks the order of icon, sound and pauses, and
 * leaves the belt colour, marks and stars to AnimateBeltColorDegreesAndStars. The end of the
 * routine and Skip both finish through Complete, which calls the callback given to Set.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using SkiaSharp;
using static Korvu.Game.Battle.Match.MatchmakingRanking;

namespace Korvu.Game.Screens.Results;

/// <summary>A banner that shows how a ranked match has changed the player's rank.</summary>
public sealed class PNL_PostBattle_Rank : UIPanel_Popup
{
    const int StarSlotCount = 3, GrandMasterStarSlotCount = 9, DegreeMarkCount = 5;
    const float timeBetweenStarAnimation = 0.4f, timeBetweenDegreeAnimation = 0.4f, ColorChangeSeconds = 0.3f;

    static readonly ColorLibrary colors = new();

    /// <summary>
    /// Holds all nine slots from the start; those after the first three are shown only for a
    /// GrandMaster.
    /// </summary>
    readonly List<RankSlot> rankStars = [];

    /// <summary>The marks for the completed degrees of the belt.</summary>
    readonly List<RankSlot> rankBelts = [];

    ArtworkImage beltImage = null!;
    UILocLabelTextMesh graduatedBeltName = null!;
    SceneObject graduatedToText = null!, demotedToText = null!, banner = null!;
    EndOfRoundInformation? eorInfo;
    Action? completeCallback;
    /// <summary>
    /// Not null while the rank change runs, which is how Skip knows whether there is anything to
    /// stop.
    /// </summary>
    Routine? animation;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank, static panel =>
        {
            var cloth = panel.Object.AddPainting(new ClothSheet(Color.Parse("#4A2C9A"))
            {
                PennantTipLength = 76, FoldCount = 4, ShadowSize = 22,
            }, "Banner");
            cloth.Area.Place(new(0, 1), new(96, -168), new(344, 690));
            panel.banner = cloth.Object;
            var rod = panel.banner.AddPainting(new WoodBoard(Palette.Pine) { CornerRadius = 16, Thickness = 0 }, "Rod");
            rod.Area.Place(new(0.5f, 1), default, new(410, 36), pivot: new(0.5f));
            rod.Object.AddRopesAbove(length: 190);
            panel.banner.Add<SwingAnimation>(swing => swing.RopeLength = 170);
            panel.beltImage = panel.banner.AddPainting(new TiedBelt(), "Belt");
            panel.beltImage.Area.Place(new(0.5f, 1), new(0, -74), new(290, 190));
            panel.graduatedBeltName = panel.banner.AddText("", TextStyle.Title with { Size = 46 });
            panel.graduatedBeltName.Area.Place(new(0.5f, 1), new(0, -258), new(294, 64));
            panel.graduatedToText = AddRankChangeIcon("upgrade", Tone.Gold);
            panel.demotedToText = AddRankChangeIcon("feather", Tone.Plum);
            // The offsets run from -116 to 116 in steps of 58, so the five marks are centred on
            // the banner.
            for (var i = 0; i < DegreeMarkCount; i++)
                panel.rankBelts.Add(RankSlot.AddTo(panel.banner,
                    new((i - 2) * 58, -350), size: 46, RankSlot.DegreeMark));
            // Fills a grid of three columns from the top row down. Slot 4 has column 4 % 3 - 1 = 0
            // and row 4 / 3 = 1, which puts it at (0, -506). The first three slots thus form the
            // row that other belts use.
            for (var i = 0; i < GrandMasterStarSlotCount; i++)
                panel.rankStars.Add(RankSlot.AddTo(panel.banner,
                    new((i % 3 - 1) * 96, -432 - i / 3 * 74), size: 80, RankSlot.Star));

            SceneObject AddRankChangeIcon(string icon, Tone tone)
            {
                var disc = panel.banner.AddDisc(tone);
                disc.Area.Place(Vector2.One, new(10, 10), new(96), pivot: new(0.5f));
                disc.Object.AddIcon(icon).Area.Fill(left: 16, bottom: 16, right: 16, top: 16);
                disc.Object.SetActive(false);
                return disc.Object;
            }
        });

    public void Set(EndOfRoundInformation info, Action onComplete) =>
        (eorInfo, completeCallback) = (info, onComplete);

    /// <summary>Shows the rank that the player had before the match.</summary>
    public void InitialSetup()
    {
        // Needs a call of Set beforehand; OnTurnOn checks for that.
        var previousRank = eorInfo!.previousRankInfo;
        beltImage.Color = colors.GetColorRankBelt(previousRank.beltColor);
        ShowBeltName(previousRank.beltColor);
        for (var i = 0; i < rankStars.Count; i++)
        {
            rankStars[i].Object.SetActive(i < StarSlotCount || previousRank.beltColor == RankBelt.GrandMaster);
            rankStars[i].Setup(i < previousRank.stars);
        }
        // Degrees count from 1, and a mark stands for a completed one: degree 3 fills two marks,
        // degree 1 none.
        for (var i = 0; i < rankBelts.Count; i++)
            rankBelts[i].Setup(i + 1 < previousRank.degree);
    }

    public void Skip()
    {
        if (animation is null)
            return;
        // The routine is stopped before Complete, so it cannot go on to call Complete a second
        // time.
        animation.Stop();
        Complete();
    }

    /// <summary>The banner has no title and no body text.</summary>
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
        // Skip has an effect only from here on, since this is where animation gets its routine.
        if (eorInfo is not null)
            animation = StartRoutine(AnimateRankChange(eorInfo.previousRankInfo, eorInfo.newRankInfo));
    }

    void ShowBeltName(RankBelt belt)
    {
        // The text key is built from the name of the enum member, such as Txt_GrandMaster, so
        // renaming a belt needs a text under the new key.
        graduatedBeltName.Set(new LocID($"Txt_{belt}"));
        graduatedBeltName.TextColour = Color.Lerp(colors.GetColorRankBelt(belt), Color.White, 0.35f);
    }

    IEnumerator AnimateRankChange(RankInfo previousRank, RankInfo newRank)
    {
        ShowBeltName(newRank.beltColor);
        // Selects the other recording when rankInt rises by more than 1, for example
        // UpgradeBeltTwoStars. A gain of 1 and any loss leave the suffix empty.
        var soundSuffix = newRank.rankInt - previousRank.rankInt > 1 ? "TwoStars" : "";
        // Belts are compared by their enum values, so RankBelt must stay in ascending order. After
        // a demotion the slots change first and the icon follows; a promotion starts with icon and
        // sound.
        if (newRank.beltColor < previousRank.beltColor)
        {
            yield return StartRoutine(AnimateBeltColorDegreesAndStars(previousRank, newRank));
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
            yield return StartRoutine(AnimateBeltColorDegreesAndStars(previousRank, newRank));
            yield return Wait.Seconds(5.5f);
        }
        else if (newRank.rankInt > previousRank.rankInt && newRank.degree > previousRank.degree)
        {
            // A higher degree within the same belt gets the bounce and a sound, but no icon. A
            // lower degree, or a change of stars alone, falls to the plain branch below.
            BounceBelt();
            World.Audio.Play("UpgradeDegree" + soundSuffix);
            yield return Wait.Seconds(2.55f);
            yield return StartRoutine(AnimateBeltColorDegreesAndStars(previousRank, newRank));
            yield return Wait.Seconds(3.5f);
        }
        else
        {
            yield return StartRoutine(AnimateBeltColorDegreesAndStars(previousRank, newRank));
            yield return Wait.Seconds(3);
        }
        yield return Wait.Seconds(0.2f);
        Complete();
    }

    void Complete()
    {
        // Cleared before the callback runs, so that a Skip from within it does nothing.
        animation = null;
        completeCallback?.Invoke();
    }

    IEnumerator AnimateBeltColorDegreesAndStars(RankInfo previousRank, RankInfo newRank)
    {
        var beltDifference = newRank.beltColor - previousRank.beltColor;
        if (beltDifference > 0 || (newRank.rankInt > previousRank.rankInt && newRank.degree > previousRank.degree))
        {
            // A promotion first fills the whole row, whatever the player had before, and only then
            // empties it for the new rank. Stars already filled stay as they are.
            for (var i = 0; i < StarSlotCount; i++)
            {
                rankStars[i].Gain();
                yield return Wait.Seconds(timeBetweenStarAnimation);
                World.Audio.Play(i == 0 ? "EOR_Star_1" : "EOR_Star_2");
            }
            yield return Wait.Seconds(timeBetweenStarAnimation);
            rankStars.ForEach(static star => star.Setup(filled: false));
            // When only the degree rises, the completed marks stay; a new belt starts with empty
            // ones.
            if (beltDifference != 0)
                rankBelts.ForEach(static mark => mark.Setup(filled: false));
            yield return StartRoutine(ChangeBeltColor(newRank.beltColor));
        }
        else if (beltDifference < 0)
        {
            // A demotion starts from full slots under the new colour, and the loops below take
            // away what the new rank does not have. Slots not filled here could not be seen
            // shrinking, as Lose animates filled ones only.
            rankBelts.ForEach(static mark => mark.Setup(filled: true));
            rankStars.ForEach(static star => star.Setup(filled: true));
            yield return StartRoutine(ChangeBeltColor(newRank.beltColor));
        }
        // Each mark takes its turn of 0.4 seconds with a sound, changed or not, so this loop lasts
        // 2 seconds.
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
            // For other belts the six extra slots are hidden, so they are emptied at once. Without
            // the continue each would add 0.8 seconds of waiting and a sound, and the next line
            // but one would make it visible.
            if (i >= StarSlotCount && previousRank.beltColor != RankBelt.GrandMaster)
            {
                star.Setup(filled: false);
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
                // Matches the two waits of a gained star, so that each star takes 0.8 seconds
                // either way.
                yield return Wait.Seconds(2 * timeBetweenStarAnimation);
            }
        }
    }

    IEnumerator ChangeBeltColor(RankBelt belt)
    {
        // The old colour is read once, before the tween, because the tween overwrites
        // beltImage.Color. Reading it anew at each step would blend from a moving start.
        var (oldColor, newColor) = (beltImage.Color, colors.GetColorRankBelt(belt));
        yield return Tween.Start(beltImage.Object, ColorChangeSeconds,
            amount => beltImage.Color = Color.Lerp(oldColor, newColor, amount));
        World.Audio.Play("EOR_BeltChange");
    }

    void BounceBelt()
    {
        // Jumps to 1.25 and springs back to 1, so a bounce looks the same whatever scale the last
        // one had reached.
        beltImage.Object.LocalScale = new(1.25f);
        beltImage.Object.ScaleTo(1, 0.6f).WithEase(Ease.OutElastic);
    }

    /// <summary>
    /// One place for a star or a mark: an empty picture that stays put, with the filled symbol on
    /// top of it. The symbol's scale of 0 or 1 shows the state, while isFilled already holds the
    /// state that a running tween is heading for.
    /// </summary>
    sealed class RankSlot : Component
    {
        Image symbol = null!;
        bool isFilled;

        internal static readonly Sprite Star = CreateSprite(
            Emblems.CreateStar(new(50, 50), pointCount: 5, outerRadius: 42, innerRadius: 21), "#FFF0A0", "#FFA21F");
        internal static readonly Sprite DegreeMark =
            CreateSprite(Skia.RoundRect(Skia.Rect(32, 12, 36, 76), radius: 10), "#FFF0A0", "#F2B13A");

        static readonly Sprite emptyStar = CreateSprite(
            Emblems.CreateStar(new(50, 50), pointCount: 5, outerRadius: 42, innerRadius: 21), "#3A2270", "#2A1658");
        static readonly Sprite emptyDegreeMark =
            CreateSprite(Skia.RoundRect(Skia.Rect(32, 12, 36, 76), radius: 10), "#3A2270", "#2A1658");

        public static RankSlot AddTo(SceneObject banner, Vector2 position, float size, Sprite filledSprite)
        {
            // Any sprite other than Star gets the empty degree mark behind it, so a third kind of
            // slot needs its own case here.
            var slot = banner.AddImage(filledSprite == Star ? emptyStar : emptyDegreeMark, "Slot");
            slot.Area.Place(new(0.5f, 1), position, new(size), pivot: new(0.5f));
            var symbol = slot.Object.AddImage(filledSprite, "Star");
            symbol.Area.Fill();
            return slot.Object.Add<RankSlot>(rankSlot => rankSlot.symbol = symbol);
        }

        public void Setup(bool filled)
        {
            // A tween left over from Gain or Lose would otherwise go on changing the scale after
            // it is set here.
            symbol.Object.KillTweens();
            isFilled = filled;
            symbol.Object.LocalScale = new(filled ? 1 : 0);
        }

        public void Gain()
        {
            // Only a slot that was empty starts oversized and shrinks into place; one already
            // filled keeps its size.
            if (!isFilled)
                symbol.Object.LocalScale = new(1.7f);
            isFilled = true;
            symbol.Object.ScaleTo(1, 0.25f).WithEase(Ease.OutBack);
        }

        public void Lose()
        {
            // An empty slot has nothing to shrink, so calling this for slots that were never
            // filled changes nothing.
            if (isFilled)
                symbol.Object.ScaleTo(0, 0.25f).WithEase(Ease.InBack);
            isFilled = false;
        }

        static Sprite CreateSprite(SKPath shape, string topColor, string bottomColor) => new(100, 100, canvas =>
        {
            // The stroke goes under the fill and adds 6.5 around the shape. A star with a radius
            // of 42 thus reaches 48.5 from the centre and still fits the sprite of 100 by 100.
            canvas.Stroke(shape, Skia.Ink, 13);
            canvas.FillWithGradient(shape, Skia.Hex(topColor), Skia.Hex(bottomColor));
        });
    }
}
