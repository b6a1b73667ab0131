namespace Korvu.Engine.Rendering;

/// <summary>
/// A blurred copy of the current screen. A single instance is enough, because it is updated each time it is drawn.
/// </summary>
sealed class BlurredScreen : Texture
{
    new const int Width = 640, Height = 360;

    // The picture is copied to smaller and smaller textures and back. Each copy mixes neighbouring pixels.
    readonly RenderTexture large = CreateTexture(1), medium = CreateTexture(2), small = CreateTexture(4);

    BlurredScreen() : base("Blurred Screen", Width, Height) { }

    public static BlurredScreen Instance { get; } = new();

    /// <summary>0, because the textures above count their own memory.</summary>
    public override long Bytes => 0;

    internal override uint GetUploadedId()
    {
        large.CopyFromScreen(World.Current.Screen);
        medium.CopyScaledFrom(large);
        small.CopyScaledFrom(medium);
        medium.CopyScaledFrom(small);
        large.CopyScaledFrom(medium);
        return large.GetUploadedId();
    }

    static RenderTexture CreateTexture(int divisor) =>
        new("Blur", Width / divisor, Height / divisor) { HasMipmaps = false };
}
