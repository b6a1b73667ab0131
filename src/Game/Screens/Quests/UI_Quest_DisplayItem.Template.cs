using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Utilities;
using Quorvell.Events;

namespace Korvu.Game.Screens.Quests;

// Each quest is shown on a kite. The kite's colour and movement show whether the quest is finished.
public sealed partial class UI_Quest_DisplayItem
{
    /// <summary>The space for the kite's head, relative to the height of the kite.</summary>
    const float HeadWidth = 1.34f;

    /// <summary>The widths of the claim button and of the progress bar, relative to the width of the kite.</summary>
    const float ClaimWidth = 0.22f, BarWidth = 0.16f;

    static readonly (string Head, Color Color)[] Kites =
    [
        ("head-snow", Color.Parse("#3F9BE8")), ("head-ginger", Color.Parse("#F0603E")),
        ("head-tiger", Color.Parse("#8A5AD0")), ("head-storm", Color.Parse("#22A39A")),
    ];

    static readonly Color FinishedColor = Color.Parse("#FFB52E"), ClaimedColor = Color.Parse("#DDA6C4");

    Painting cloth = null!, head = null!;
    SceneObject details = null!, coin = null!, star = null!;
    FlutterAnimation flutter = null!;

    /// <summary>The coins of a claimed reward, which fly to the player's balance.</summary>
    internal CoinFlight coinFlight { get; private set; } = null!;

    /// <summary>Sets the colour, the head and the movement of the kite.</summary>
    public void SetAnimState(AnimState state)
    {
        var lookSeed = assignedTrackData!.playfabQuestData!.trackedStat;
        var (name, color) = state switch
        {
            AnimState.ClaimNow => ("head-golden", FinishedColor),
            AnimState.Claimed => ("head-curly", ClaimedColor),
            _ => Kites[lookSeed % Kites.Length],
        };
        cloth.Artwork = new KiteCloth(color, lookSeed % 7, HasShine: state == AnimState.ClaimNow);
        head.Artwork = new Cutout(Cutout.LoadPicture(name)) { OutlineWidth = 4, ShadowSize = 8 };
        flutter.Strength = state switch { AnimState.ClaimNow => 1.5f, AnimState.Claimed => 0.2f, _ => 0.8f };
        flutter.DroopAngle = state == AnimState.Claimed ? 2.4f : 0;
    }

    /// <summary>Arranges the text and the reward beside the claim button or the progress bar.</summary>
    void ArrangeDetails()
    {
        var (size, left) = (rectTransform.SizeDelta, rectTransform.SizeDelta.Y * HeadWidth);
        var hasClaimButton = canBeClaimed && isCompleted && !assignedTrackData!.claimed;
        var (rightMargin, rewardX) = hasClaimButton ? (size.X * ClaimWidth + 44, 0f) : (154f, size.X * BarWidth + 14);
        DescriptionLocLabel.Area.Fill(left, size.Y * 0.46f, rightMargin, 22);
        progressFillAmount.Object.SetActive(!hasClaimButton);
        foreach (var icon in (ReadOnlySpan<SceneObject>)[coin, star])
            RectTransform.Of(icon).Place(new(0, 0.5f), new(rewardX, 0), new(56));
        rewardTextLoc.Area.Place(new(0, 0.5f), new(rewardX + 62, 0),
            new(MathF.Min(180, size.X - left - rewardX - 62 - rightMargin), 56));
    }

    internal static Template Template(Vector2 size) => new("Quest", root =>
    {
        root.Layer = Layers.UI;
        var rect = RectTransform.Of(root);
        rect.SizeDelta = size;
        root.Add<UI_Quest_DisplayItem>(item =>
        {
            item.rectTransform = rect;
            var kiteArea = root.AddArea("Kite");
            kiteArea.Fill();
            // The kite swings around the pole at its left end.
            kiteArea.Pivot = new(0, 0.5f);
            var kite = kiteArea.Object;
            item.flutter = kite.Add<FlutterAnimation>();
            item.cloth = kite.AddPainting(new KiteCloth(FinishedColor, 0), "Cloth");
            item.cloth.IsRaycastTarget = false;
            item.cloth.Area.Fill(0, 10, 0, 10);
            kite.AddRope(9).Area.Place(new(0, 0.5f), new(-14, 0), new(60, 9), new(0, 0.5f));
            item.head = kite.AddCharacter("head-golden");
            item.head.Area.Place(new(0, 0.5f), new(size.Y * KiteCloth.HeadCenter * 0.92f, -6),
                new(size.Y * 1.3f, size.Y * 0.96f), new(0.5f));

            var left = size.Y * HeadWidth;
            item.DescriptionLocLabel = kite.AddLabel(0, TextStyle.Caption with { Size = 40 }, TextAlignment.Left);
            (item.DescriptionLocLabel.TextMesh.LineSpacing, item.DescriptionLocLabel.TextMesh.SmallestSize) = (-14, 24);

            item.details = kite.AddArea("Details").Fill(left, 18, 100, size.Y * 0.5f).Object;
            var details = item.details;
            item.progressFillAmount = details.AddBar(Tone.Green);
            item.progressFillAmount.Area.Place(new(0, 0.5f), default, new(size.X * BarWidth, 48));
            item.progressText = item.progressFillAmount.Object.AddText("", TextStyle.Caption with { Size = 36 });
            item.coin = details.AddCoin().Object;
            item.star = details.AddCustomPainting(static (canvas, area) =>
                canvas.DrawOutlinedIcon("round-star", area.MidX, area.MidY, area.Width * 1.1f, Skia.Hex("#BFE6FF"),
                    Skia.Hex("#3A94EE")), 10, "Star").Object;
            item.rewardTextLoc = details.AddLabel(0,
                TextStyle.Caption with { Size = 36, Color = Color.Parse("#FFF3C0") }, TextAlignment.Left);

            item.active = AddGroup("Active");
            item.reRollButton = item.active.AddIconButton("cycle", Tone.Blue, item.OnClick_ReRoll);
            item.reRollButton.Area.Place(new(1, 0), new(-54, 20), new(74, 82));
            item.reRollLoadingSpinner = item.active.AddIcon("cycle").Object;
            RectTransform.Of(item.reRollLoadingSpinner).Place(new(1, 0), new(-91, 62), new(60), new(0.5f));
            item.reRollLoadingSpinner.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, -300));
            item.completed = AddGroup("Completed");
            var claim = item.completed.AddButton(LocIDs.QuestItem_ClaimNow, Tone.Green, item.ClaimReward);
            claim.Area.Place(new(1, 0.5f), new(-6, -4), new(size.X * ClaimWidth, 100));
            // The coins need their own object, because the button is hidden as soon as the reward is claimed.
            item.coinFlight = kite.AddArea("Money").Place(new(1, 0.5f), new(-6, -4), new(size.X * ClaimWidth, 100))
                .Object.Add<CoinFlight>(
                    flight => flight.OnFlying = () => EventManager.Fire(item, new Au_CurrenncyFlyoutTick()));
            claim.Object.Add<UI.Tweening.TweenAnimator>(static pulse => pulse.Tween = new(CommonTweens.Pulse));
            item.completedCantClaim = AddGroup("Done");
            item.completedCantClaim.AddCustomPainting(Skia.DrawTick, 20, "Tick")
                .Area.Place(new(1, 0.5f), new(-110, 0), new(72));
            item.claimed = AddGroup("Claimed");
            item.claimed.AddCustomPainting(Skia.DrawTick, 14, "Tick").Area.Place(Vector2.Zero,
                new(left, size.Y * 0.18f), new(46));
            item.claimed.AddLabel(LocIDs.QuestItem_Claimed, TextStyle.Caption with { Size = 40 }, TextAlignment.Left)
                .Area.Place(Vector2.Zero, new(left + 64, size.Y * 0.16f), new(320, 56));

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
        readonly float phase = Random.Shared.NextSingle() * MathF.Tau;

        public float Strength { get; set; } = 1;

        public float DroopAngle { get; set; }

        protected override void Update()
        {
            var time = (float)(Time.Now % 1000);
            Object.LocalAngles = new(0, 0,
                (MathF.Sin(time * 1.7f + phase) + 0.4f * MathF.Sin(time * 3.9f + phase))
                    * Strength * 0.7f - DroopAngle);
        }
    }
}
