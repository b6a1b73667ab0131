namespace Korvu.Engine.Rendering;

/// <summary>A blurred copy of the screen, which is updated each time it is drawn.</summary>
sealed class BlurredScreen : Texture
{
    new const int Width = 640, Height = 360;

    // Scaling the picture down and up again blurs it.
    readonly RenderTexture large = CreateTexture(1), medium = CreateTexture(2), small = CreateTexture(4);

    BlurredScreen() : base("Blurred Screen", Width, Height) { }

    public static BlurredScreen Instance { get; } = new();

    /// <summary>0, because the three render textures count their own memory.</summary>
    public override long Bytes => 0;

    internal override uint GetTextureId()
    {
        large.CopyScaledFromScreen(World.Current.Screen);
        medium.CopyScaledFrom(large);
        small.CopyScaledFrom(medium);
        medium.CopyScaledFrom(small);
        large.CopyScaledFrom(medium);
        return large.GetTextureId();
    }

    static RenderTexture CreateTexture(int divisor) =>
        new("Blur", Width / divisor, Height / divisor) { HasMipmaps = false };
}
