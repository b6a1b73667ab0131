/*
 * Builds one arena as a scene, renders it layer by layer and stacks the layers with painted sky,
 * mist and light into one picture. The constructor sets up the materials, the prop collections and
 * a camera that renders on demand. Paint fills the world, adjusts the shared lighting between
 * renders and passes the layers to Compose, which works from back to front. Compose also reads the
 * lamps of the far and near props, so these must be filled before it runs.
 */
using Korvu.Engine.Animation;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using static Korvu.Records.GameEnums;

namespace Korvu.Arenas;

/// <summary>
/// Turns the description of an arena into a picture. The game's engine renders the props, and the rest is painted.
/// </summary>
sealed class ArenaStudio
{
    /// <summary>The layers of the scene. Each is rendered into a picture of its own.</summary>
    const int Still = 0, Distant = 1, Crowd = 2, Watchers = 3;

    /// <summary>
    /// Guests who do not cook take these in turn by their index, so guests 0, 1, 2 and 3 get
    /// Victory, Emote, Idle and Victory. A cook uses up an index too.
    /// </summary>
    static readonly KorvuAnimationType[] Cheers = [KorvuAnimationType.Victory, KorvuAnimationType.Emote,
        KorvuAnimationType.Idle];

    readonly World world;
    readonly Arena arena;
    readonly Camera camera;
    readonly Material solid = new("Arena", Shader.Toon) { Shadow = Shadow.Cast };
    readonly Material unshaded;
    readonly Props near, far, above;

    public ArenaStudio(World world, Arena arena)
    {
        (this.world, this.arena) = (world, arena);
        solid.Set("_Gloss", 0.12f);
        // Cloned after the gloss is set, so that the two materials differ in their shadow setting
        // alone.
        unshaded = solid.Clone();
        unshaded.Shadow = Shadow.None;
        // Every prop casts shadows, even on layers that the camera does not show. So only near props get a material
        // that does.
        (near, far, above) = (new Props(solid), new Props(unshaded), new Props(unshaded));
        // The camera stays disabled because Photograph triggers each render itself. Its background
        // is clear, so that a layer has transparent gaps through which the layers behind it show.
        camera = new SceneObject("Camera") { LocalPosition = Sight.Eye, LocalAngles = Sight.EyeAngles }.Add<Camera>();
        (camera.Enabled, camera.FieldOfView, camera.Near, camera.Far) = (false, Sight.FieldOfView, 2, 160);
        (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
    }

    /// <summary>
    /// Nothing is removed from the world afterwards, so a second call would add the props, table
    /// and guests again. The caller owns the returned bitmap.
    /// </summary>
    public SKBitmap Paint()
    {
        arena.Near(near);
        arena.Far(far);
        arena.Above(above);
        // Near and above share a layer and so are rendered and tinted together. They are separate
        // collections because their materials differ in casting shadows.
        near.Show(Still);
        above.Show(Still);
        far.Show(Distant);
        Table.Build(arena, solid, Still);
        ShowGround();
        InviteGuests();
        // Renders the props first, since Skia cannot wait for the graphics card while it paints.
        var mood = camera.Lighting;
        (mood.TowardsLight, mood.ShadeColor, mood.RimColor, mood.ShadowColor) =
            (Vector3.Normalize(arena.Sun), arena.Shade, arena.Rim, arena.Shadow);
        (mood.ShadowCenter, mood.ShadowRadius) = (new(0, 0, 2), 17);
        using var still = Photograph(Still);
        // The shadow area has served the still layer. With a radius of zero, the other layers are
        // rendered without it.
        mood.ShadowRadius = 0;
        using var distant = Photograph(Distant);
        using var crowd = Photograph(Crowd);
        // The audience in front of the stage is dark. Only its edges are lit.
        (mood.TowardsLight, mood.ShadeColor, mood.RimColor) =
            (Vector3.Normalize(new(0, 0.6f, 1)), new(0.2f, 0.12f, 0.26f), new(1.3f, 0.75f, 0.3f));
        using var watchers = arena.Watching.Length > 0 ? Photograph(Watchers) : null;
        return Compose(still, distant, crowd, watchers);
    }

    void ShowGround()
    {
        var ground = Texture.Paint("Ground", Floor.Width, Floor.Height, canvas => arena.Ground(new Floor(canvas)));
        // Gives a scale of Width / Unit by 1 by Height / Unit, which keeps the proportions of the
        // texture.
        var size = new Vector3(Floor.Width, Floor.Unit, Floor.Height) / Floor.Unit;
        // Unlit keeps the colours as they were painted, while the shadows of the near props still
        // fall on them. Transparent blending lets unpainted parts show what lies behind.
        new SceneObject("Ground")
        {
            LocalPosition = new(0, -1.6f, -1),
            LocalScale = size,
            Layer = Still,
        }.Add<MeshRenderer>(made =>
            (made.Mesh, made.Material) = (
                Shapes.Plane(),
                new Material("Ground", Shader.Unlit)
                {
                    MainTexture = ground,
                    Shadow = Shadow.Receive,
                    Blend = Blend.Transparent,
                })
        );
    }

    void InviteGuests()
    {
        var hats = new Props(unshaded);
        for (var i = 0; i < arena.Guests.Length; i++)
        {
            var guest = arena.Guests[i];
            var kind = guest.IsCook ? KorvuAnimationType.Idle : Cheers[i % Cheers.Length];
            // The time grows with the index, so that guests with the same animation are caught in
            // different poses: guests 0 and 3 both play Victory, but for 0.3 and 0.51 seconds.
            // Guests from a depth of 8.5 on go to the crowd layer, which gets haze and a slight
            // blur.
            Stand(
                guest.Look, new(guest.X, guest.Y, guest.Z), 180 - guest.X * 2.4f, guest.Size, kind, 0.3f + i * 0.07f,
                guest.Z < 8.5f ? Still : Crowd);
            if (guest.IsCook)
                hats.At(guest.X, guest.Z + guest.Size * 0.3f, 0, guest.Size * 1.12f,
                    guest.Y + guest.Size * 1.74f).Toque();
        }
        hats.Show(Crowd);
        // Watchers stand 2.03 apart, and every second one is 0.2 higher. The remainder spreads
        // their turns between -12 and 11 degrees without a random source: the first four get -12,
        // 1, -10 and 3.
        for (var i = 0; i < arena.Watching.Length; i++)
            Stand(
                arena.Watching[i], new(-7.1f + i * 2.03f, -4.05f + i % 2 * 0.2f, -8.1f), i * 37 % 24 - 12, 1.34f,
                KorvuAnimationType.Idle,
                0.2f * i, Watchers);
    }

    void Stand(Korvu_LocalData look, Vector3 place, float turn, float size, KorvuAnimationType kind,
        float seconds, int layer)
    {
        var creature = KorvuModel.Template(KorvuAreas.MainMenu, startingState: KorvuAnimationType.None)
            .Instantiate<KorvuController>();
        (creature.Object.LocalPosition, creature.Object.LocalScale) = (place, new(size));
        // The turn comes first and the tilt second, so that figures lean the same way however they
        // are turned.
        creature.Object.LocalRotation = Angles.ToRotation(new(10, 0, 0)) * Angles.ToRotation(new(0, turn, 0));
        TraitMeshes.Prepare(look).Wait();
        creature.KorvuBuilderManager.BuildFullKorvu(look, force: false);
        Play(0.15f);
        creature.korvuAnimationController.PlayAnimation(kind, 0, uniqueSubState: true);
        Play(seconds);
        // Runs after the build, so that the parts made by it are moved too. Inactive renderers are
        // included, so none is left on another layer.
        foreach (var part in creature.Object.AllInChildren<Renderer>(includeInactive: true))
            part.Object.Layer = layer;
        // Freezes the pose. Play steps the whole world, so this figure would otherwise move on
        // while later ones are set up.
        foreach (var animator in creature.Object.AllInChildren<Animator>())
            animator.Enabled = false;
    }

    void Play(float seconds)
    {
        // Cuts the time into steps of at most 1/60 second, so 0.15 seconds take nine steps. The
        // threshold drops rounding remainders, and a time of zero makes no step.
        for (; seconds > 0.001f; seconds -= 1 / 60f)
            world.Step(MathF.Min(seconds, 1 / 60f));
    }

    /// <summary>Renders a layer at twice its size, to smooth its edges.</summary>
    SKBitmap Photograph(int layer)
    {
        // One bit per layer, so layer 2 gives the mask 4 and the camera sees nothing else.
        camera.Mask = 1u << layer;
        using var texture = new RenderTexture("Layer", (int)Sight.Area.Width * 2,
            (int)Sight.Area.Height * 2)
        { Mipmaps = false };
        camera.Target = texture;
        camera.Render();
        using var picture = texture.Read();
        return picture.Resize(
            new SKImageInfo((int)Sight.Area.Width, (int)Sight.Area.Height,
                SKImageInfo.PlatformColorType, SKAlphaType.Premul),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    SKBitmap Compose(SKBitmap still, SKBitmap distant, SKBitmap crowd, SKBitmap? watchers)
    {
        var sheet = new SKBitmap(
            new SKImageInfo((int)Sight.Area.Width, (int)Sight.Area.Height,
                SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(sheet);
        // From here on, drawing uses the coordinates of Sight, whose left and top edges fall on
        // the bitmap's corner.
        canvas.Translate(-Sight.Left, -Sight.Top);
        var (behind, before) = (new Easel(canvas, far.Lamps), new Easel(canvas, near.Lamps));
        using (var vivid = new SKPaint { ColorFilter = Vivid(1.14f) })
        {
            // All that is painted until the matching Restore is collected and then made more vivid
            // as a whole. The watchers and the vignette come later and keep their colours.
            canvas.SaveLayer(vivid);
            arena.Sky(behind);
            behind.Down(560, 600, arena.Edge + "/0", arena.Edge);
            Lay(distant, Haze(arena.FarHaze), 0.9f);
            arena.Mist(behind);
            Lay(crowd, Haze(arena.GuestHaze), 0.6f);
            arena.Veil(behind);
            Lay(still, Tint(arena.Dim ?? arena.Lit));
            if (arena.Dim is not null)
                LightUp();
            arena.Light(before);
            // The table is the brightest place. Towards the player's hand it gets darker.
            before.Glow(800, 400, 800, "#FFF0C0/16", "#FFE8B0/6", "#FFE8B0/0")
                .Down(790, 1080, arena.Edge + "/0", arena.Edge + "/60");
            canvas.Restore();
        }
        if (watchers is not null)
        {
            // A golden edge, as from the lamps of the stage behind them.
            canvas.Translate(0, -4);
            // SrcIn keeps the shape of the watchers but replaces their colours with gold. The dark
            // watchers then cover this blurred copy, except for the rim that the shift of 4 pixels
            // leaves above them.
            Lay(watchers, SKColorFilter.CreateBlendMode(Sight.P("#F2A04E/75"), SKBlendMode.SrcIn), 1.2f);
            canvas.Translate(0, 4);
            Lay(watchers, Tint(new(0.36f, 0.22f, 0.4f)));
        }
        before.Vignette(arena.Corners ?? arena.Edge + "/50");
        return sheet;

        // Lays a fully lit copy over the dimmed layer where the mask allows it. The inner Restore
        // applies the mask with DstIn, so that a mask opacity of 0.5 keeps half of the lit copy.
        // The outer Restore then puts the result on the scene, so the order of the two matters.
        void LightUp()
        {
            canvas.SaveLayer();
            Lay(still, Tint(arena.Lit));
            using var keep = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.SaveLayer(keep);
            arena.LitBy(new Mask(canvas));
            canvas.Restore();
            canvas.Restore();
        }

        // Takes ownership of the filter and disposes it, so each call needs a new one.
        void Lay(SKBitmap layer, SKColorFilter? filter, float blur = 0)
        {
            using var soft = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
            using var paint = new SKPaint { ColorFilter = filter, ImageFilter = soft };
            canvas.DrawBitmap(layer, Sight.Left, Sight.Top, default(SKSamplingOptions), paint);
            filter?.Dispose();
        }
    }

    /// <summary>The filter for a haze of this colour.</summary>
    static SKColorFilter? Haze(string color) => SKColorFilter.CreateBlendMode(Sight.P(color), SKBlendMode.SrcATop);

    /// <summary>
    /// Multiplies each colour channel and leaves opacity alone, so white becomes the tint itself.
    /// </summary>
    static SKColorFilter Tint(Color c) =>
        SKColorFilter.CreateColorMatrix([c.R, 0, 0, 0, 0, 0, c.G, 0, 0, 0, 0, 0, c.B, 0, 0, 0, 0, 0, 1, 0]);

    /// <summary>
    /// Moves colours away from their grey value for s above 1. Each row of the matrix sums to 1, so
    /// greys stay as they are: for 1.14, the red row is about 1.098, -0.083 and -0.015. A value of
    /// 1 changes nothing, and 0 gives greys.
    /// </summary>
    static SKColorFilter Vivid(float s)
    {
        var (r, g, b) = (0.3f * (1 - s), 0.59f * (1 - s), 0.11f * (1 - s));
        return SKColorFilter.CreateColorMatrix([r + s, g, b, 0, 0, r, g + s, b, 0, 0, r, g,
            b + s, 0, 0, 0, 0, 0, 1, 0]);
    }
}
