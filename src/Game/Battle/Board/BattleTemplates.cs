using Korvu.Engine.Colliders;
using Korvu.Engine.Effects;
using Korvu.Game;
using Korvu.Game.Audio;
using Korvu.Game.Creatures;
using SkiaSharp;

namespace Korvu.Gameplay;

/// <summary>
/// The templates of the battle screen. On the screen, x points to the right, z to the top, and y towards the player. A
/// unit is 100 pixels on a screen that is 1080 pixels high.
/// </summary>
static class BattleTemplates
{
    const float HandCardScale = 1.5f, FighterScale = 1.8f, HeroElevation = 1.2f, CameraHeight = 18.8f;

    public const float FighterFeetZ = -0.64f;

    public static readonly Vector2 HandCardSize = new(HandCardScale * 0.94f, HandCardScale * 1.34f);

    static readonly Mesh PlaneMesh = Shapes.HorizontalPlane();

    static Texture BoardLightTexture { get; } = Texture.PaintInBackground("Board Light", 512, 208, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 16,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9),
        };
        canvas.DrawRoundRect(30, 22, 452, 164, 90, 74, paint);
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, SKColors.White.WithOpacity(0.22f));
        canvas.DrawRoundRect(30, 22, 452, 164, 90, 74, paint);
    });

    static Texture ShadowTexture { get; } = Texture.Paint("Shadow", 96, 96, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7),
        };
        canvas.DrawCircle(48, 48, 32, paint);
    });

    static Material CreateMaterial(string name, string color, float opacity, SurfaceBlend blend, Texture texture) =>
        new(name, Shader.Unlit)
        {
            Color = Color.Parse(color).WithAlpha(opacity), Blend = blend, MainTexture = texture,
        };

    static Template CreateHandCard<T>(string name, Action<SceneObject>? configure = null)
        where T : CardView, new() => new(name, root =>
        {
            var face = new SceneObject("Face", root);
            var render = CardTemplates.Hand(CardQuality.High).Instantiate<CardRenderHand>(face);
            (render.Object.LocalAngles, render.Object.LocalScale) = (new(90, 0, 0), new(HandCardScale));
            root.Add<BoxCollider>(box => box.Size = new(HandCardSize.X, 0.05f, HandCardSize.Y));
            root.Add<T>(view => (view.cardRender, view.sortingGroup, view.selectATargetText) =
                (render, render.Canvas, new SceneObject("Prompt", root, active: false)));
            root.SetLayerWithChildren(Layers.Card);
            configure?.Invoke(root);
        });

    static Template BoardCreature { get; } = new("Board Creature", root =>
    {
        var render = CardTemplates.Board(CardQuality.High).Instantiate<CardRenderBoard>(root);
        (render.Object.LocalAngles, render.Object.LocalScale, render.StatChangeCanvas.SortingOrder) =
            (new(90, 0, 0), new(FighterScale), DrawingOrder.Effects + 4);
        // The colliders of neighbouring fighters touch, so that the pointer finds no gaps.
        root.Add<BoxCollider>(box =>
            box.Size = new(GameplayService.cardAnimationSettings.RearrangeBoard.horizontalGap, 0.05f, 1.75f));
        var shadow = FighterShadow.AddTo(root, render);
        var dust = new SceneObject("Landing", root, active: false) { LocalPosition = new(0, 0, FighterFeetZ) };
        dust.Add<ParticleSystem>(FX.FXTemplates.LandingDust);
        root.Add<BoardCreature>(fighter =>
        {
            (fighter.cardRender, fighter.shadow, fighter.landingParticle, fighter.selectATargetText) =
                (render, shadow, dust, new SceneObject("Prompt", root, active: false));
            (fighter.targetOptionParticle, fighter.targetSelectedParticle, fighter.targetWithParticle) =
                (render.PossibleTargetGlow, render.ChosenTargetGlow, render.AttackerGlow);
        });
    });

    static Template CreateArrow<T>(string name) where T : TargetingArrow, new() => new(name, root =>
    {
        root.Add<LineRenderer>(StyleArrow);
        root.Add<T>();
    });

    internal static void StyleArrow(LineRenderer line)
    {
        (line.Width, line.SegmentsBetweenPoints, line.TextureLength, line.TextureScrollSpeed, line.Order) =
            (0.44f, 3, 0.42f, 2.4f, DrawingOrder.Arrow);
        line.Material.MainTexture = ArrowTexture;
        line.FacingDirection = Vector3.UnitY;
        line.WidthCurve = new([(0, 0.85f), (1, 1.15f)]);
    }

    static Texture ArrowTexture { get; } = Texture.Paint("Arrow", 64, 96, canvas =>
    {
        void PaintBand(float inset, string color)
        {
            using var paint = new SKPaint { Color = SKColor.Parse(color) };
            canvas.DrawRect(0, inset, 64, 96 - 2 * inset, paint);
        }

        PaintBand(3, "#2B1B2E");
        PaintBand(12, "#FFF3D0");
        PaintBand(18, "#E8463F");
        using var chevron = Skia.Path(builder =>
        {
            builder.MoveTo(46, 28);
            builder.LineTo(20, 48);
            builder.LineTo(46, 68);
        });
        canvas.Stroke(chevron, SKColor.Parse("#FFD0A0"), 9);
    }, repeats: true);

    static Texture ArrowHeadTexture { get; } = Texture.Paint("Arrow Head", 160, 160, canvas =>
    {
        using var head = Skia.Path(builder =>
        {
            builder.MoveTo(80, 14);
            builder.LineTo(146, 128);
            builder.LineTo(80, 104);
            builder.LineTo(14, 128);
            builder.Close();
        });
        canvas.Stroke(head, Skia.Ink, 26);
        canvas.Stroke(head, SKColor.Parse("#FFF3D0"), 13);
        canvas.FillWithGradient(head, SKColor.Parse("#FF6A4A"), SKColor.Parse("#D62E46"));
    });

    internal static Template ArrowHead { get; } = new("Arrow Head", static root =>
    {
        new SceneObject("Head", root) { LocalScale = new(0.95f), LocalPosition = new(0, 0.02f, 0.1f) }
            .Add<MeshRenderer>(renderer =>
                (renderer.Mesh, renderer.Material, renderer.Order) =
                    (PlaneMesh, new Material("Arrow Head", Shader.Unlit)
                    {
                        MainTexture = ArrowHeadTexture, Blend = SurfaceBlend.Transparent,
                    }, DrawingOrder.Arrow + 1));
    });

    public static Template Screen { get; } = CreateScreenTemplate<GameplayController>();

    internal static Template CreateScreenTemplate<TController>() where TController : GameplayController, new() =>
        new("Battle Screen", root =>
        {
            // The InteractionHandler is added first, because it must be updated before the components that use it.
            var interaction = root.Add<InteractionHandler>();
            var history = root.Add<TurnHistoryManager>();
            root.Add<TController>();
            root.Add<GameplayActionQueue>();
            root.Add<GameplayUIManager>(screen =>
            {
                (screen.interactionHandler, screen.turnHistoryManager) = (interaction, history);
                (screen.defaultLayer, screen.cardsLayer) =
                    (1u << Layers.Default, 1u << Layers.Card | 1u << Layers.OnTop);
                (screen.creatureCardViewPrefab, screen.spellCardViewPrefab, screen.opponentCardPrefab) =
                    (CreateHandCard<CreatureCardView>("Creature Card"),
                        CreateHandCard<SpellCardView>("Spell Card", MixerGroups.AddSpellSound),
                        CreateHandCard<SpellCardView>("Hidden Card"));
                screen.boardCreaturePrefab = BoardCreature;
                (screen.spellTargetingArrowPrefab, screen.fightTargetingArrowPrefab, screen.lineArrowPrefab) =
                    (CreateArrow<SpellTargetingArrow>("Spell Arrow"),
                        CreateArrow<FightTargetingArrow>("Fight Arrow"), ArrowHead);
                screen.curveAmount = 2.2f;
                (screen.bottomLeftClamp, screen.topRightClamp) =
                    (CreatePoint("Clamp", -9, 0, -4), CreatePoint("Clamp", 9, 0, 5));
                screen.cardPreviewPoint = CreatePoint("Preview Point", 3.4f, 6.5f, 0);

                (screen.playerBoard, screen.opponentBoard) =
                    (CreateBoard("Player Board", z: 0.52f, depth: 2.5f),
                        CreateBoard("Opponent Board", z: 2.98f, depth: 2.4f));
                (screen.playerHandPivot, screen.opponentHandPivot) =
                    (CreatePoint("Player Hand", 2.25f, 3.83f, -2.9f), CreatePoint("Opponent Hand", 6.7f, 3.83f, 2.45f));
                screen.opponentHandPivot.LocalScale = new(0.6f);
                (screen.playerHandLeftExtent, screen.playerHandRightExtent) =
                    (new(-3.1f, 3.83f, -2.94f), new(8.1f, 3.83f, -2.94f));
                (screen.opponentHandLeftExtent, screen.opponentHandRightExtent) =
                    (new(5.9f, 3.83f, 2.45f), new(7.5f, 3.83f, 2.45f));
                (screen.playerGraveyard, screen.opponentGraveyard) =
                    (CreatePoint("Player Graveyard", 0, 0, 0), CreatePoint("Opponent Graveyard", 0, 0, 0));
                (screen.playerWeaponSlot, screen.opponentWeaponSlot) =
                    (CreatePoint("Player Weapon", -8.8f, 0, -0.7f), CreatePoint("Opponent Weapon", 8, 0, 4));
                (screen.playerSpellPivot, screen.opponentSpellPivot) =
                    (CreatePoint("Player Spell", -5.4f, 5, 0.2f), CreatePoint("Opponent Spell", 4.4f, 5, 1.6f));
                screen.opponentDragPoint = CreatePoint("Opponent Drag Point", 0, 3, 2.2f);
                (screen.playerDeck, screen.opponentDeck) =
                    (CreateDeck("Player Deck", 5.66f, 0.72f, scale: 0.56f),
                        CreateDeck("Opponent Deck", 9.2f, 2.86f, scale: 0.4f));
                screen.playerCardBackMaterialInstanced =
                    screen.opponentCardBackMaterialInstanced = CardBacks.Material(id: 0);

                (screen.playerPlinthTarget, screen.opponentPlinthTarget) =
                    (CreateHero("Player Hero", -7.2f, 0.92f, scale: 1.42f, rotation: -30, isBottom: true),
                        CreateHero("Opponent Hero", 5.3f, 3.36f, scale: 1, rotation: 26, isBottom: false));
                (screen.playerPowerHolder, screen.opponentPowerHolder) =
                    (CreatePowerHolder("Player Power", -5.42f, -2.46f, isBottom: true),
                        CreatePowerHolder("Opponent Power", 8.8f, 4.2f, isBottom: false));
                (screen.highlightArenaMesh50, screen.highlightArenaMesh100) =
                    (CreateBoardLight("#FFF3A0", opacity: 0.55f), CreateBoardLight("#C8FF8A", opacity: 0.85f));
            });

            SceneObject CreatePoint(string name, float x, float y, float z) =>
                new(name, root) { LocalPosition = new(x, y, z) };

            SceneObject CreateBoard(string name, float z, float depth)
            {
                var board = CreatePoint(name, 0, 0, z);
                board.Add<BoxCollider>(box => box.Size = new(14.6f, 0.02f, depth));
                return board;
            }

            SceneObject CreateDeck(string name, float x, float z, float scale)
            {
                var deck = CreatePoint(name, x, 0.05f, z);
                deck.LocalScale = new(scale);
                for (var i = 0; i < 5; i++)
                    new SceneObject("Card", deck)
                    {
                        LocalPosition = new(i * -0.035f, i * 0.02f, i * 0.05f),
                        LocalScale = new(HandCardScale, 1, HandCardScale * 1.4f),
                    }
                        .Add<MeshRenderer>(card => (card.Mesh, card.Material, card.Order) =
                            (PlaneMesh, CardBacks.Material(id: 0), DrawingOrder.Decks + i));
                return deck;
            }

            PlayerAvatar CreateHero(string name, float x, float z, float scale, float rotation, bool isBottom)
            {
                var hero = CreatePoint(name, x, HeroElevation, z);
                // The hero stands upright on the screen and is seen slightly from above.
                var plinth = new SceneObject("Plinth", hero)
                {
                    LocalPosition = new(0, 0, -1.15f * scale), LocalScale = new(scale),
                    LocalRotation = Angles.ToRotation(new(78, 0, 0)) * Angles.ToRotation(new(0, 180 + rotation, 0)),
                };
                var model = KorvuModel.CreateTemplate(KorvuAreas.InGame).Instantiate<KorvuController>(plinth);
                var shadowPosition = ProjectOntoTable(new(x, HeroElevation, z - 1.08f * scale)) - hero.LocalPosition;
                new SceneObject("Shadow", hero)
                {
                    LocalPosition = shadowPosition + new Vector3(0.1f * scale, -0.05f, 0),
                    LocalScale = new(1.7f * scale, 1, 0.5f * scale),
                }.Add<MeshRenderer>(renderer =>
                    (renderer.Mesh, renderer.Material, renderer.Order) =
                        (PlaneMesh, CreateMaterial("Hero Shadow", "#2B1B4A", 0.5f,
                            SurfaceBlend.Transparent, ShadowTexture),
                            DrawingOrder.Ground + 1));
                hero.Add<BoxCollider>(box => box.Size = new((isBottom ? 2.1f : 1.6f) * scale, 0.5f, 2.2f * scale));
                return hero.Add<PlayerAvatar>(avatar =>
                {
                    (avatar.korvuController, avatar.IsBottom, avatar.selectATargetText) =
                        (model, isBottom, new SceneObject("Prompt", hero, active: false));
                    (avatar.highlightFX, avatar.targetWithParticle) =
                        (CreateGlow(CardTemplates.ReadyGlowColor), CreateGlow(CardTemplates.AttackerGlowColor));
                    (avatar.targetOptionParticle, avatar.targetSelectedParticle) =
                        (CreateGlow(CardTemplates.PossibleTargetGlowColor),
                            CreateGlow(CardTemplates.ChosenTargetGlowColor));
                });

                SceneObject CreateGlow(string color)
                {
                    var glowObject = new SceneObject("Light", hero, active: false);
                    glowObject.Add<KorvuGlow>(glow => (glow.GlowingObject, glow.Color) = (plinth, Color.Parse(color)));
                    return glowObject;
                }
            }

            // Returns the point on the table that the camera sees behind the position.
            static Vector3 ProjectOntoTable(Vector3 position) =>
                (position * (CameraHeight - 0.1f) / (CameraHeight - position.Y)) with { Y = 0.1f };

            KavomariPowerHolder CreatePowerHolder(string name, float x, float z, bool isBottom)
            {
                var holder = CreatePoint(name, x, 0.2f, z);
                holder.Add<SphereCollider>(ball => ball.Radius = 0.55f);
                return holder.Add<KavomariPowerHolder>(powerHolder =>
                    (powerHolder.IsBottom, powerHolder.selectATargetText) =
                    (isBottom, new SceneObject("Prompt", holder, active: false)));
            }

            SceneObject CreateBoardLight(string color, float opacity)
            {
                var light = new SceneObject("Board Light", root, active: false)
                {
                    LocalPosition = new(0, 0.02f, 0.95f), LocalScale = new(15.6f, 1, 4.7f),
                };
                light.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
                    (PlaneMesh, CreateMaterial("Board Light", color, opacity,
                        SurfaceBlend.Transparent, BoardLightTexture),
                        DrawingOrder.Ground));
                return light;
            }
        });
}
