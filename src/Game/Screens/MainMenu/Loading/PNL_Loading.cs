/*
 * Builds a loading screen with scrolling scenery, a running figure, a signpost with a random piece
 * of advice and a progress bar. Update moves the bar towards ServiceProvider.PercentLoaded and
 * lets the face and the percentage follow it. OnTurnOn and OnTurnOff adjust where the fades start,
 * so that a screen that is reopened or closed midway doesn't jump. The bar is shared by Update and
 * the closing tween, which is why OnTurnOn stops that tween first.
 */
using Korvu.Audio;
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Quorvell.Events;
using SkiaSharp;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows the loading progress as a Korvu that runs through a town.</summary>
public sealed partial class PNL_Loading : UIPanel
{
    // The bar's speed is its remaining distance times one of these factors, so the bar slows down before it stops.
    const float BarSpeedFactorWhenLoaded = 1, BarSpeedFactor = 4;

    static readonly LocID[] AdviceTexts =
    [
        LocIDs.Tut_Fighters_Both_Damaged, LocIDs.Tut_Dynamic_Fighter_Placement,
        LocIDs.Tut_Battlefield_Fighter_Investigation,
        LocIDs.Tut_Fighter_Investigation, LocIDs.Tut_KorvPower_Investigation, LocIDs.Tut_Card_Draw_Turn,
        LocIDs.Tut_Dialogue_Torvik_Battle_Intro_2,
        LocIDs.Tut_Dialogue_Torvik_Battle_Intro_3, LocIDs.Tut_Dialogue_Torvik_Korv_Powers_1,
        LocIDs.Tut_Dialogue_Torvik_Discipline_Cards_3,
    ];

    /// <summary>
    /// One puff made of four overlapping balls, painted in pale colours so that the particle
    /// colours can tint it.
    /// </summary>
    static readonly Sprite DustCloud = new(96, 96, static canvas =>
    {
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)
            [(28, 54, 22), (50, 38, 26), (70, 54, 20), (48, 62, 24)])
        {
            using var ball = Skia.Circle(x, y, radius);
            canvas.FillWithGradient(ball, SKColors.White, Skia.Hex("#EADCD0"));
        }
    });

    UIPanelTweenAnimator animator = null!;
    Bar loadingBar = null!;
    UILocLabelTextMesh adviceLabel = null!, percent = null!;
    RectTransform m_waitingImage = null!;

    /// <summary>
    /// Other code may deactivate this object to hide the scene while the panel itself stays active;
    /// OnHidden turns it on again.
    /// </summary>
    public SceneObject Content { get; private set; } = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Loading>(Framework_UIPanelIds.Loading, static panel =>
        {
            var content = panel.Object.AddArea("Town");
            content.Fill();
            panel.Content = content.Object;
            content.Object.AddCustomPainting(PaintSkyline).Area.Fill(left: -400, bottom: -100, right: -400, top: -100);
            // The strips go from far to near, and nearer ones scroll faster to give depth: the
            // houses take 20 seconds for one picture width, the hedge about 6 and the road about
            // 2.4.
            ScrollingScenery.AddTo(content.Object, "Houses", PaintHouses,
                pictureWidthsPerSecond: 0.05f, bottom: 330, height: 560);
            ScrollingScenery.AddTo(content.Object, "Hedge", PaintHedge,
                pictureWidthsPerSecond: 0.16f, bottom: 280, height: 190);
            ScrollingScenery.AddTo(content.Object, "Road", PaintRoad,
                pictureWidthsPerSecond: 0.42f, bottom: -40, height: 360);

            var signpost = content.Object.AddArea("Advice");
            signpost.Place(anchor: new(0.5f), position: new(370, 30), size: new(752, 326), pivot: new(0.5f));
            foreach (var relativeX in (ReadOnlySpan<float>)[0.16f, 0.84f])
                signpost.Object.AddPainting(new WoodBoard(Palette.Lacquer) { CornerRadius = 8, Thickness = 0 }, "Post")
                    .Area.Place(
                        anchor: new(relativeX, 0), position: new(0, -170), size: new(52, 200), pivot: new(0.5f, 0));
            var board = signpost.Object.AddFrame();
            board.Area.Fill();
            panel.adviceLabel = board.Object.AddLabel(0, TextStyle.PopupText);
            panel.adviceLabel.Area.Fill(left: Theme.Margin, bottom: 40, right: Theme.Margin, top: 40);
            board.AddCharacterWithPawsOnTop("torvik-leaning", height: 360, Color.Parse("#7A4A36"));

            var shadow = content.Object.AddCustomPainting(static (canvas, area) =>
            {
                // Squashes the round glow into an ellipse that fits the area: at 520 by 90, the
                // radius of 260 shrinks to 45 vertically.
                canvas.Scale(1, area.Height / area.Width, area.MidX, area.MidY);
                canvas.DrawGlow(area.MidX, area.MidY, radius: area.Width / 2, Skia.Hex("#7A4030"), strength: 0.75f);
            }, name: "Shadow");
            shadow.Area.Place(anchor: new(0.5f, 0), position: new(-330, 130), size: new(520, 90), pivot: new(0.5f, 0));
            // The area has no size of its own; its position is the point from which the cards
            // start their fall.
            FallingCards.AddTo(content.Object).Place(
                anchor: new(0.5f, 0), position: new(-400, 500), size: default, pivot: new(0.5f));
            var runningKorvu = content.Object.AddCutoutPicture("late");
            runningKorvu.Area.Place(
                anchor: new(0.5f, 0), position: new(-330, 150), size: new(760, 680), pivot: new(0.5f, 0));
            runningKorvu.Object.Add<JoggingAnimation>();
            AddDust(content.Object);

            var barBackground = content.Object.AddPainting(
                new CustomArtwork(NavigationBar.PaintBackground, DrawingOverhang: new(20, 20, 20, 30)), "Way");
            barBackground.Area.SetAnchorsAndMargins(
                min: Vector2.Zero, max: new(1, 0), left: -400, bottom: -10, right: -400, top: -124);
            panel.loadingBar = content.Object.AddBar(Tone.Gold);
            panel.loadingBar.Area.SetAnchorsAndMargins(
                min: Vector2.Zero, max: new(1, 0), left: 96, bottom: 26, right: 350, top: -90);
            // The gate hangs on the bar's right end, so the face arrives at it when the bar is
            // full.
            var gate = panel.loadingBar.Object.AddCustomPainting(PaintGate, overhang: 20, name: "Gate");
            gate.Area.Place(anchor: new(1, 0.5f), position: new(20, 8), size: new(136, 128), pivot: new(0.5f));
            // Anchored to the bar's left end, so that Update can use the filled width directly as
            // the face's position.
            var face = panel.loadingBar.Object.AddPainting(new Medallion(Cutout.LoadPicture("face")), "Face");
            face.Area.Place(anchor: new(0, 0.5f), position: default, size: new(116), pivot: new(0.5f));
            face.IsRaycastTarget = false;
            panel.m_waitingImage = face.Area;
            panel.percent = content.Object.AddText("", TextStyle.Number, Engine.Text.TextAlignment.Right);
            panel.percent.Area.Place(anchor: new(1, 0), position: new(-60, 16), size: new(220, 84));
            // The start values of both fades are set later, in OnTurnOn and OnTurnOff.
            panel.animator = panel.Object.Add<UIPanelTweenAnimator>(
                static animator => (animator.OnOpen, animator.OnClose) =
                    (new(CommonTweens.FadeIn), new(CommonTweens.FadeOut)));
        });

    static void AddDust(SceneObject parent)
    {
        var dustArea = parent.AddArea("Dust");
        dustArea.Place(anchor: new(0.5f, 0), position: new(-400, 176), size: default, pivot: new(0.5f));
        dustArea.Object.Add<ParticleSystem>(static dust =>
        {
            (dust.Loops, dust.IsPrewarmed, dust.ParticlesPerSecond, dust.Lifetime, dust.Size, dust.Speed) =
                (true, true, 13, (1.1f, 1.6f), (60, 130), (10, 60));
            (dust.EmissionShape, dust.Acceleration, dust.Spin, dust.Pictures) =
                (EmissionShapes.Fan(180, radius: 20), new(-420, 0, 0), (-60, 60), [DustCloud]);
            (dust.Colors, dust.SizeOverLife) =
                ([Color.Parse("#FFF3D8"), Color.Parse("#FFE6BC")], new([(0, 0.4f), (0.4f, 1), (1, 1.3f)]));
            // A puff stays opaque for half of its life and then fades while it still grows, so it
            // dissolves instead of vanishing.
            dust.ColorOverLife = new((0, Color.White), (0.5f, Color.White), (1, Color.Clear));
        });
    }

    protected override void OnEnable() => EventManager.Fire(this, new Au_MusicSplash());

    /// <summary>Chooses the advice for the first opening. <see cref="OnTurnOn"/> chooses all later ones.</summary>
    protected override void OnInit() => ShowRandomAdvice();

    protected override void OnTurnOn()
    {
        // Stops the tween from OnTurnOff, which would otherwise keep filling the bar to 100% while
        // the screen opens again.
        loadingBar.Object.KillTweens();
        var alpha = Get<CanvasGroup>()!.Alpha;
        // Continues from the current opacity: a screen that had faded to 0.4 fades in from 0.4
        // instead of flashing to 0 first.
        animator.OnOpen.Tween.From = new(alpha);
        // A screen that is still fading out keeps its progress and its advice. So does a screen that opens for the
        // first time, because its alpha is still 1.
        if (alpha > 0)
            return;
        loadingBar.Amount = 0;
        ShowRandomAdvice();
    }

    protected override void OnTurnOff()
    {
        // While the canvas around this screen is still fading in, a fade-out from full opacity would make the screen
        // flash.
        var canvasAlpha = Object.GetInParents<Canvas>()?.Object.Get<CanvasGroup>()?.Alpha ?? 1;
        // Without a surrounding canvas or canvas group, the fade starts from full opacity.
        animator.OnClose.Tween.From = new(canvasAlpha);
        // The start is captured once, so the bar runs evenly from there to 100% within a second,
        // however much is loaded. The tween is tied to the bar's object, which lets OnTurnOn find
        // and kill it.
        var initialAmount = loadingBar.Amount;
        Tween.Start(loadingBar.Object, seconds: 1,
            progress => loadingBar.Amount = float.Lerp(initialAmount, 1, progress));
    }

    /// <summary>Prepares the next opening, because FSM_Loading may have left the content inactive.</summary>
    protected override void OnHidden() => Content.SetActive(true);

    protected override void Update()
    {
        var loadedPart = ServiceProvider.PercentLoaded;
        // Covers part of the remaining distance each frame: from 0.3 towards 0.5 with a delta of
        // 0.02, the step is 0.2 * 0.08 = 0.016. The limit of 1 keeps a long frame from
        // overshooting; at factor 4, a frame of 0.25 seconds or more lands exactly on the target.
        loadingBar.Amount += (loadedPart - loadingBar.Amount)
            * MathF.Min(1, Time.Delta * (loadedPart >= 1 ? BarSpeedFactorWhenLoaded : BarSpeedFactor));
        // The minimum of 40 keeps the face from sitting right on the bar's left end while little
        // is loaded.
        m_waitingImage.AnchoredPosition = new(MathF.Max(40, loadingBar.Area.Size.X * loadingBar.Amount), 0);
        // Rocks the face by up to 7 degrees about 1.4 times a second. The remainder is taken
        // before the cast, so the angle stays precise after a long running time.
        m_waitingImage.Object.LocalAngles = new(0, 0, MathF.Sin((float)(Time.Now * 9 % MathF.Tau)) * 7);
        percent.SetTextDirectly($"{loadingBar.Amount * 100:0}%");
    }

    /// <summary>
    /// Each choice is independent, so the same advice can appear twice in a row.
    /// </summary>
    void ShowRandomAdvice() => adviceLabel.Set(AdviceTexts[Random.Shared.Next(AdviceTexts.Length)]);
}
