/*
 * Builds a quest's kite and sets its look and layout. `CreateTemplate` creates the cloth, head,
 * texts, buttons and one group of objects per state, and stores them in fields. `SetAnimState`
 * later picks the colours, head and movement for the state, and `ArrangeContents` makes room for
 * either the claim button or the progress bar. Both read `assignedTrackData`, so a quest must be
 * assigned first. The nested `FlutterAnimation` turns the kite as a whole, and its contents move
 * along because they are its children.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Utilities;
using Quorvell.Events;

namespace Korvu.Game.Screens.Quests;

public sealed partial class UI_Quest_DisplayItem
{
    // As a multiple of the kite's height.
    const float RelativeContentStartX = 1.34f;

    /// <summary>
    /// Shared by the template and `ArrangeContents`, so that the space left free matches the size
    /// of the button and the bar.
    /// </summary>
    const float ClaimButtonWidthPerKiteWidth = 0.22f, ProgressBarWidthPerKiteWidth = 0.16f;

    static readonly (string HeadName, Color ClothColor)[] KiteLooks =
    [
        ("head-snow", Color.Parse("#3F9BE8")), ("head-ginger", Color.Parse("#F0603E")),
        ("head-tiger", Color.Parse("#8A5AD0")), ("head-storm", Color.Parse("#22A39A")),
    ];

    static readonly Color CompletedColor = Color.Parse("#FFB52E"), ClaimedColor = Color.Parse("#DDA6C4");

    ArtworkImage cloth = null!, head = null!;
    SceneObject progressAndReward = null!, coin = null!, star = null!;
    FlutterAnimation flutter = null!;

    internal CoinFlight coinFlight { get; private set; } = null!;

    public void SetAnimState(AnimState state)
    {
        // The look depends on the tracked statistic and not on the place in the list, so a quest
        // keeps its look when the order changes. A statistic of 9 gives look 1, the ginger head,
        // and seed 2 for the cloth.
        var lookSeed = assignedTrackData!.playfabQuestData!.trackedStat;
        var (headName, clothColor) = state switch
        {
            AnimState.ClaimNow => ("head-golden", CompletedColor),
            AnimState.Claimed => ("head-curly", ClaimedColor),
            _ => KiteLooks[lookSeed % KiteLooks.Length],
        };
        cloth.Artwork = new KiteCloth(clothColor, lookSeed % 7, HasShine: state == AnimState.ClaimNow);
        head.Artwork = new Cutout(Cutout.LoadPicture(headName)) { OutlineWidth = 4, ShadowSize = 8 };
        // A reward ready to claim moves the most. A claimed kite hardly moves and hangs down a
        // little.
        flutter.Strength = state switch { AnimState.ClaimNow => 1.5f, AnimState.Claimed => 0.2f, _ => 0.8f };
        flutter.DroopDegrees = state == AnimState.Claimed ? 2.4f : 0;
    }

    void ArrangeContents()
    {
        var (size, contentStartX) = (rectTransform.SizeDelta, rectTransform.SizeDelta.Y * RelativeContentStartX);
        var hasClaimButton = canBeClaimed && isCompleted && !assignedTrackData!.claimed;
        // For a kite 990 wide, the button needs a margin of about 262, and the reward moves to the
        // left edge, where the hidden bar was. Without the button, the margin is 154 and the
        // reward starts at about 172, behind the bar.
        var (rightMargin, rewardX) = hasClaimButton ? (size.X * ClaimButtonWidthPerKiteWidth + 44, 0f)
            : (154f, size.X * ProgressBarWidthPerKiteWidth + 14);
        DescriptionLocLabel.Area.Fill(contentStartX, bottom: size.Y * 0.46f, rightMargin, top: 22);
        progressFillAmount.Object.SetActive(!hasClaimButton);
        foreach (var icon in (ReadOnlySpan<SceneObject>)[coin, star])
            RectTransform.Of(icon).Place(new(0, 0.5f), new(rewardX, 0), new(56));
        // The text gets 180 or whatever is left. Without the button, a kite of 730 by 178 has
        // about 145 left: 730 less 238.5 for the head, 130.8 for the bar, 62 for the icon and 154
        // for the margin.
        rewardTextLoc.Area.Place(new(0, 0.5f), new(rewardX + 62, 0),
            new(MathF.Min(180, size.X - contentStartX - rewardX - 62 - rightMargin), 56));
    }

    internal static Template CreateTemplate(Vector2 size) => new("Quest", root =>
    {
        root.Layer = Layers.UI;
        var rootArea = RectTransform.Of(root);
        rootArea.SizeDelta = size;
        root.Add<UI_Quest_DisplayItem>(item =>
        {
            item.rectTransform = rootArea;
            var kiteArea = root.AddArea("Kite");
            kiteArea.Fill();
            // The kite turns around the middle of its left edge, where the rope is tied.
            kiteArea.Pivot = new(0, 0.5f);
            var kite = kiteArea.Object;
            item.flutter = kite.Add<FlutterAnimation>();
            item.cloth = kite.AddPainting(new KiteCloth(CompletedColor, Seed: 0), "Cloth");
            item.cloth.IsRaycastTarget = false;
            item.cloth.Area.Fill(bottom: 10, top: 10);
            // Added between cloth and head, so that the head hides the rope's right end.
            kite.AddRope(thickness: 9).Area.Place(new(0, 0.5f), new(-14, 0), new(60, 9),
                pivot: new(0, 0.5f));
            item.head = kite.AddCutoutPicture("head-golden");
            // `HeadCenterX` refers to the height of the cloth, which has a margin of 10 above and
            // below. The factor allows for that, as `size.Y` is the height of the whole kite.
            item.head.Area.Place(new(0, 0.5f), new(size.Y * KiteCloth.HeadCenterX * 0.92f, -6),
                new(size.Y * 1.3f, size.Y * 0.96f), pivot: new(0.5f));

            var contentStartX = size.Y * RelativeContentStartX;
            item.DescriptionLocLabel =
                kite.AddLabel(textId: 0, TextStyle.Caption with { Size = 40 }, TextAlignment.Left);
            (item.DescriptionLocLabel.TextMesh.LineSpacing, item.DescriptionLocLabel.TextMesh.SmallestFontSize) =
                (-14, 24);

            item.progressAndReward = kite.AddArea("Details")
                .Fill(contentStartX, bottom: 18, right: 100, top: size.Y * 0.5f).Object;
            var progressAndReward = item.progressAndReward;
            item.progressFillAmount = progressAndReward.AddBar(Tone.Green);
            item.progressFillAmount.Area.Place(new(0, 0.5f), default, new(size.X * ProgressBarWidthPerKiteWidth, 48));
            item.progressText = item.progressFillAmount.Object.AddText("", TextStyle.Caption with { Size = 36 });
            item.coin = progressAndReward.AddCoin().Object;
            item.star = progressAndReward.AddCustomPainting(static (canvas, area) =>
                canvas.DrawOutlinedIcon("round-star", area.MidX, area.MidY, area.Width * 1.1f, Skia.Hex("#BFE6FF"),
                    Skia.Hex("#3A94EE")), overhang: 10, "Star").Object;
            item.rewardTextLoc = progressAndReward.AddLabel(textId: 0,
                TextStyle.Caption with { Size = 36, Color = Color.Parse("#FFF3C0") }, TextAlignment.Left);

            item.active = AddGroup("Active");
            item.reRollButton = item.active.AddIconButton("cycle", Tone.Blue, item.OnClick_ReRoll);
            item.reRollButton.Area.Place(new(1, 0), new(-54, 20), new(74, 82));
            item.reRollLoadingSpinner = item.active.AddIcon("cycle").Object;
            // The centre of the spinner lies in the middle of the reroll button, whose size is 74
            // by 82, so it can take the button's place.
            RectTransform.Of(item.reRollLoadingSpinner).Place(new(1, 0), new(-91, 62), new(60), pivot: new(0.5f));
            item.reRollLoadingSpinner.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, -300));
            item.completed = AddGroup("Completed");
            var claimButton = item.completed.AddButton(LocIDs.QuestItem_ClaimNow, Tone.Green, item.ClaimReward);
            claimButton.Area.Place(new(1, 0.5f), new(-6, -4), new(size.X * ClaimButtonWidthPerKiteWidth, 100));
            // CoinFlight needs an object of its own, because the claim button is hidden before the coins arrive.
            item.coinFlight = kite.AddArea("Money")
                .Place(new(1, 0.5f), new(-6, -4), new(size.X * ClaimButtonWidthPerKiteWidth, 100))
                .Object.Add<CoinFlight>(
                    flight => flight.OnFlightFrame = () => EventManager.Fire(item, new Au_CurrenncyFlyoutTick()));
            claimButton.Object.Add<UI.Tweening.TweenAnimator>(static pulse => pulse.Tween = new(CommonTweens.Pulse));
            item.completedCantClaim = AddGroup("Done");
            item.completedCantClaim.AddCustomPainting(Skia.DrawTick, overhang: 20, "Tick")
                .Area.Place(new(1, 0.5f), new(-110, 0), new(72));
            item.claimed = AddGroup("Claimed");
            item.claimed.AddCustomPainting(Skia.DrawTick, overhang: 14, "Tick").Area.Place(Vector2.Zero,
                new(contentStartX, size.Y * 0.18f), new(46));
            item.claimed.AddLabel(LocIDs.QuestItem_Claimed, TextStyle.Caption with { Size = 40 }, TextAlignment.Left)
                .Area.Place(Vector2.Zero, new(contentStartX + 64, size.Y * 0.16f), new(320, 56));

            // The group fills the kite, so positions inside it count from the kite's edges, and a
            // state can be shown or hidden through one object.
            SceneObject AddGroup(string name)
            {
                var group = kite.AddArea(name);
                group.Fill();
                return group.Object;
            }
        });
    });

    /// <summary>Swings an object around its pivot, as if in the wind.</summary>
    sealed class FlutterAnimation : Component
    {
        /// <summary>
        /// A random start keeps the kites from swinging in step.
        /// </summary>
        readonly float phase = Random.Shared.NextSingle() * MathF.Tau;

        public float Strength { get; set; } = 1;

        public float DroopDegrees { get; set; }

        protected override void Update()
        {
            // The remainder is taken before the conversion, because a float would lose the
            // fractions of a second in a large time.
            var time = (float)(Time.Now % 1000);
            // Two sines of different speed make the swing look irregular. It reaches at most 1.4 ×
            // 0.7 × `Strength`, which is about 1.5 degrees for a strength of 1.5. The droop shifts
            // the centre of the swing.
            Object.LocalAngles = new(0, 0,
                (MathF.Sin(time * 1.7f + phase) + 0.4f * MathF.Sin(time * 3.9f + phase))
                    * Strength * 0.7f - DroopDegrees);
        }
    }
}
