using Korvu.Audio;
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Quorvell.Events;
using SkiaSharp;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The loading screen: a character who is late runs through the town, past a board with advice.</summary>
public sealed partial class PNL_Loading : UIPanel
{
    const float BarSpeedWhenLoaded = 1, BarSpeed = 4, FinishSeconds = 1;

    /// <summary>Texts of the tutorial that make sense on their own.</summary>
    static readonly LocID[] AdviceTexts =
    [
        LocIDs.Tut_Fighters_Both_Damaged, LocIDs.Tut_Dynamic_Fighter_Placement,
        LocIDs.Tut_Battlefield_Fighter_Investigation,
        LocIDs.Tut_Fighter_Investigation, LocIDs.Tut_KorvPower_Investigation, LocIDs.Tut_Card_Draw_Turn,
        LocIDs.Tut_Dialogue_Torvik_Battle_Intro_2,
        LocIDs.Tut_Dialogue_Torvik_Battle_Intro_3, LocIDs.Tut_Dialogue_Torvik_Korv_Powers_1,
        LocIDs.Tut_Dialogue_Torvik_Discipline_Cards_3,
    ];

    static readonly Sprite DustCloud = new(96, 96, static canvas =>
    {
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)
            [(28, 54, 22), (50, 38, 26), (70, 54, 20), (48, 62, 24)])
        {
            using var ball = Skia.Circle(x, y, radius);
            canvas.Fill(ball, SKColors.White, Skia.Hex("#EADCD0"));
        }
    });

    UIPanelTweenAnimator animator = null!;
    Bar loadingBar = null!;
    UILocLabelTextMesh adviceLabel = null!, percent = null!;
    RectTransform m_waitingImage = null!;

    /// <summary>
    /// The town, including the running character, the advice and the progress bar. It can be inactive while the splash
    /// screen covers it, to avoid useless painting.
    /// </summary>
    public SceneObject Town { get; private set; } = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Loading>(Framework_UIPanelIds.Loading, static panel =>
        {
            var town = panel.Object.AddArea("Town");
            town.Fill();
            panel.Town = town.Object;
            town.Object.AddCustomPainting(PaintSkyline).Area.Fill(-400, -100, -400, -100);
            ScrollingScenery.AddTo(town.Object, "Houses", PaintHouses, 0.05f, 330, 560);
            ScrollingScenery.AddTo(town.Object, "Hedge", PaintHedge, 0.16f, 280, 190);
            ScrollingScenery.AddTo(town.Object, "Road", PaintRoad, 0.42f, -40, 360);

            var stand = town.Object.AddArea("Advice");
            stand.Place(new(0.5f), new(370, 30), new(752, 326), new(0.5f));
            foreach (var relativeX in (ReadOnlySpan<float>)[0.16f, 0.84f])
                stand.Object.AddPainting(new WoodBoard(Palette.Lacquer) { CornerRadius = 8, Thickness = 0 }, "Post")
                    .Area.Place(new(relativeX, 0), new(0, -170), new(52, 200), new(0.5f, 0));
            var board = stand.Object.AddFrame();
            board.Area.Fill();
            panel.adviceLabel = board.Object.AddLabel(0, TextStyle.PopupText);
            panel.adviceLabel.Area.Fill(Theme.Margin, 40, Theme.Margin, 40);
            board.AddLeaningCharacter("torvik-leaning", 360, Color.Parse("#7A4A36"));

            var shadow = town.Object.AddCustomPainting(static (canvas, area) =>
            {
                canvas.Scale(1, area.Height / area.Width, area.MidX, area.MidY);
                canvas.DrawGlow(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#7A4030"), 0.75f);
            }, name: "Shadow");
            shadow.Area.Place(new(0.5f, 0), new(-330, 130), new(520, 90), new(0.5f, 0));
            FallingCards.AddTo(town.Object).Place(new(0.5f, 0), new(-400, 500), default, new(0.5f));
            var runner = town.Object.AddCharacter("late");
            runner.Area.Place(new(0.5f, 0), new(-330, 150), new(760, 680), new(0.5f, 0));
            runner.Object.Add<RunningAnimation>();
            AddDust(town.Object);

            var barBackground =
                town.Object.AddPainting(new CustomArtwork(NavigationBar.PaintBackground, new(20, 20, 20, 30)), "Way");
            barBackground.Area.FillPart(Vector2.Zero, new(1, 0), -400, -10, -400, -124);
            panel.loadingBar = town.Object.AddBar(Tone.Gold);
            panel.loadingBar.Area.FillPart(Vector2.Zero, new(1, 0), 96, 26, 350, -90);
            var gate = panel.loadingBar.Object.AddCustomPainting(PaintGate, 20, "Gate");
            gate.Area.Place(new(1, 0.5f), new(20, 8), new(136, 128), new(0.5f));
            var face = panel.loadingBar.Object.AddPainting(new Medallion(Cutout.LoadPicture("face")), "Face");
            face.Area.Place(new(0, 0.5f), default, new(116), new(0.5f));
            face.IsRaycastTarget = false;
            panel.m_waitingImage = face.Area;
            panel.percent = town.Object.AddText("", TextStyle.Number, Engine.Text.TextAlignment.Right);
            panel.percent.Area.Place(new(1, 0), new(-60, 16), new(220, 84));
            panel.animator = panel.Object.Add<UIPanelTweenAnimator>(
                static animator => (animator.OnOpen, animator.OnClose) =
                    (new(CommonTweens.FadeIn), new(CommonTweens.FadeOut)));
        });

    static void AddDust(SceneObject parent)
    {
        var dustArea = parent.AddArea("Dust");
        dustArea.Place(new(0.5f, 0), new(-400, 176), default, new(0.5f));
        dustArea.Object.Add<ParticleSystem>(static dust =>
        {
            (dust.Loops, dust.IsPrewarmed, dust.ParticlesPerSecond, dust.Lifetime, dust.Size, dust.Speed) =
                (true, true, 13, (1.1f, 1.6f), (60, 130), (10, 60));
            (dust.Shape, dust.Gravity, dust.Spin, dust.Pictures) =
                (ParticleShapes.Fan(180, radius: 20), new(-420, 0, 0), (-60, 60), [DustCloud]);
            (dust.Colors, dust.SizeOverLife) =
                ([Color.Parse("#FFF3D8"), Color.Parse("#FFE6BC")], new([(0, 0.4f), (0.4f, 1), (1, 1.3f)]));
            dust.ColorOverLife = new((0, Color.White), (0.5f, Color.White), (1, Color.Clear));
        });
    }

    protected override void OnEnable() => EventManager.Fire(this, new Au_MusicSplash());

    /// <summary>
    /// Chooses the first advice. <see cref="OnTurnOn"/> only chooses one after the screen has faded out.
    /// </summary>
    protected override void OnInit() => ShowRandomAdvice();

    protected override void OnTurnOn()
    {
        loadingBar.Object.KillTweens();
        var alpha = Get<CanvasGroup>()!.Alpha;
        animator.OnOpen.Tween.From = new(alpha);
        // If the screen is still fading out, it keeps its progress and its advice.
        if (alpha > 0)
            return;
        loadingBar.Amount = 0;
        ShowRandomAdvice();
    }

    protected override void OnTurnOff()
    {
        // If this screen is still behind the splash screen, it must not appear while it fades out.
        animator.OnClose.Tween.From = new(Object.GetInParents<Canvas>()?.Object.Get<CanvasGroup>()?.Alpha ?? 1);
        var from = loadingBar.Amount;
        Tween.Start(loadingBar.Object, FinishSeconds, amount => loadingBar.Amount = float.Lerp(from, 1, amount));
    }

    protected override void OnHidden() => Town.SetActive(true);

    protected override void Update()
    {
        var loadedPart = ServiceProvider.PercentLoaded;
        loadingBar.Amount += (loadedPart - loadingBar.Amount)
            * MathF.Min(1, Time.Delta * (loadedPart >= 1 ? BarSpeedWhenLoaded : BarSpeed));
        m_waitingImage.AnchoredPosition = new(MathF.Max(40, loadingBar.Area.Size.X * loadingBar.Amount), 0);
        m_waitingImage.Object.LocalAngles = new(0, 0, MathF.Sin((float)(Time.Now * 9 % MathF.Tau)) * 7);
        percent.SetTextDirectly($"{loadingBar.Amount * 100:0}%");
    }

    void ShowRandomAdvice() => adviceLabel.Set(AdviceTexts[Random.Shared.Next(AdviceTexts.Length)]);
}
