using Korvu.Engine.Storage;
using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A picture on the graphics card, its colours multiplied by their opacity. Any thread may make and fill one before it
/// is first drawn.
/// Who shows a texture holds it; <see cref="Textures.UnloadUnused"/> frees what nobody holds.
/// </summary>
public class Texture : IDisposable
{
    const int MagFilter = 0x2800, MinFilter = 0x2801, WrapAcross = 0x2802, WrapDown = 0x2803;
    const int Linear = 0x2601, Nearest = 0x2600, MippedLinear = 0x2701, Repeated = 0x2901, Clamped = 0x812F;

    readonly List<object> holders = [];
    SKBitmap? waiting;
    Task<SKBitmap>? coming;
    Func<SKBitmap>? remake;
    uint id;
    int uploadedIn, rowsSent;

    public Texture(string name, int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(width, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, 1);
        (Name, Width, Height) = (name, width, height);
        Textures.Add(this);
    }

    public string Name { get; }

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    /// <summary>
    /// Smaller copies for drawing the picture at less than its size; set it before the first drawing.
    /// </summary>
    public bool Mipmaps { get; init; } = true;

    /// <summary>Whether the picture goes on beyond its edges, as a pattern does.</summary>
    public bool Repeats { get; init; }

    public bool Pixelated { get; init; }

    /// <summary>Whether nothing shines through it anywhere.</summary>
    public bool IsOpaque { get; private init; }

    public bool IsDisposed { get; private set; }

    /// <summary>Whether it can be drawn: it has pixels, waiting or on the graphics card of the open window.</summary>
    public bool Exists => !IsDisposed
        && (waiting is not null || coming is not null || (id != 0 && uploadedIn == Gpu.Session));

    /// <summary>Whether it goes to the graphics card in parts, and has not arrived.</summary>
    internal bool IsOnItsWay
    {
        get => field && (waiting ?? (object?)coming) is not null;
        set;
    }

    /// <summary>A texture that never had a holder is still on its way to one, or belongs to who made it.</summary>
    internal bool WasHeld { get; private set; }

    public virtual long Bytes => (long)Width * Height * 4 * (Mipmaps ? 4 : 3) / 3;

    /// <summary>
    /// Paints a new texture with Skia. One that is shown at its size or larger needs no mipmaps, which take time to
    /// draw.
    /// </summary>
    /// <param name="keptIn">Where to keep one that looks the same at every start. Its name has to tell it from all
    /// others there.</param>
    public static Texture Paint(string name, int width, int height, Action<SKCanvas> paint, bool mipmaps = true,
        bool repeats = false, KeptFiles? keptIn = null) =>
        Make(name, () => SkiaPixels.Paint(name, width, height, paint, keptIn), mipmaps, repeats);

    /// <summary>Paints on another thread. Only a drawing that comes too early waits for it.</summary>
    public static Texture PaintAside(string name, int width, int height, Action<SKCanvas> paint, bool mipmaps = true,
        KeptFiles? keptIn = null)
    {
        SKBitmap Make() => SkiaPixels.Paint(name, width, height, paint, keptIn);
        var pixels = Task.Run(Make);
        var texture = new Texture(name, width, height) { Mipmaps = mipmaps, coming = pixels, remake = Make };
        pixels.ContinueWith(_ => Deliveries.Add(texture), TaskScheduler.Default);
        return texture;
    }

    /// <summary>Reads a picture file, perhaps into fewer pixels than it has.</summary>
    public static Texture Read(string file, bool mipmaps = true, float scale = 1) =>
        Make(Path.GetFileNameWithoutExtension(file), () => SkiaPixels.Read(file, scale), mipmaps);

    /// <summary>
    /// Replaces the whole picture: four bytes a pixel, colours multiplied by opacity, the top row first.
    /// </summary>
    public void SetPixels(ReadOnlySpan<byte> rgba) => SetPixels(0, 0, Width, Height, rgba);

    /// <summary>Replaces a part of the picture, counted from its upper left corner.</summary>
    public unsafe void SetPixels(int left, int top, int width, int height, ReadOnlySpan<byte> rgba)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (left < 0 || top < 0 || left + width > Width || top + height > Height || rgba.Length < width * height * 4)
            throw new ArgumentException($"These pixels do not fit the texture '{Name}' of {Width} x {Height}.");
        TakeIn();
        if (waiting is null && id != 0 && uploadedIn == Gpu.Session)
        {
            Update(left, top, width, height, rgba);
            MakeMipmaps();
            return;
        }
        rowsSent = 0;
        waiting ??= SkiaPixels.Empty(Width, Height);
        for (var row = 0; row < height; row++)
            rgba.Slice(row * width * 4, width * 4).CopyTo(waiting.GetPixelSpan()[(((top + row) * Width + left) * 4)..]);
    }

    /// <summary>
    /// Ends when the graphics card has it, so that its first frame is not a long one; at once where no window is open.
    /// </summary>
    public async Task Arrive()
    {
        while (IsOnItsWay)
            await World.Current.MainThread.NextFrame();
    }

    /// <summary>Keeps the texture until the holder lets go or is destroyed.</summary>
    public void Hold(object holder)
    {
        WasHeld = true;
        if (!holders.Contains(holder))
            holders.Add(holder);
    }

    public void Release(object holder) => holders.Remove(holder);

    /// <summary>Whether anyone alive holds it.</summary>
    public bool IsHeld
    {
        get
        {
            holders.RemoveAll(static holder => holder is EngineObject part && !part.IsAlive());
            return holders.Count > 0;
        }
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        waiting?.Dispose();
        (waiting, coming, remake) = (null, null, null);
        holders.Clear();
        Textures.Remove(this);
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>The name on the graphics card, after uploading what waits. 0 where there is nothing to draw.</summary>
    internal virtual uint Use()
    {
        TakeIn();
        // Another window has been opened since, and knows nothing of it.
        if (waiting is null && id != 0 && uploadedIn != Gpu.Session && remake is not null)
            waiting = remake();
        Send(int.MaxValue);
        return uploadedIn == Gpu.Session ? id : 0;
    }

    /// <summary>Brings about so many bytes of what waits to the graphics card, and answers how many.</summary>
    internal int Send(int most)
    {
        TakeIn();
        if (waiting is null)
            return 0;
        if (id == 0 || uploadedIn != Gpu.Session)
            Reserve();
        var (top, row) = (rowsSent, Width * 4);
        var rows = Math.Min(Height - top, Math.Max(1, most / row));
        Update(0, top, Width, rows, waiting.GetPixelSpan()[(top * row)..]);
        rowsSent += rows;
        if (rowsSent < Height)
            return rows * row;
        waiting.Dispose();
        (waiting, rowsSent) = (null, 0);
        MakeMipmaps();
        return rows * row;
    }

    static Texture Make(string name, Func<SKBitmap> make, bool mipmaps, bool repeats = false)
    {
        var pixels = make();
        var texture = new Texture(name, pixels.Width, pixels.Height)
        {
            Mipmaps = mipmaps, Repeats = repeats, IsOpaque = pixels.Info.IsOpaque, waiting = pixels, remake = make,
        };
        Deliveries.Add(texture);
        return texture;
    }

    void TakeIn()
    {
        if (coming is not null)
            (waiting, coming) = (coming.Result, null);
    }

    /// <summary>Makes room on the graphics card, for pixels that come in parts or are drawn there.</summary>
    internal unsafe uint Reserve()
    {
        uint made;
        Gl.GenTextures(1, &made);
        (id, uploadedIn, rowsSent) = (made, Gpu.Session, 0);
        Rlgl.TextureParameters(id, MagFilter, Pixelated ? Nearest : Linear);
        // Before the room is made: drivers leave some for mipmaps unless they know that there will be none.
        Rlgl.TextureParameters(id, MinFilter, Pixelated ? Nearest : Mipmaps ? MippedLinear : Linear);
        Rlgl.TextureParameters(id, WrapAcross, Repeats ? Repeated : Clamped);
        Rlgl.TextureParameters(id, WrapDown, Repeats ? Repeated : Clamped);
        Gl.BindTexture(Gl.Texture, id);
        Gl.TexImage(Gl.Texture, 0, Gl.Rgba8, Width, Height, 0, Gl.Rgba, Gl.Byte, null);
        Gl.BindTexture(Gl.Texture, 0);
        return id;
    }

    internal unsafe void MakeMipmaps()
    {
        if (!Mipmaps)
            return;
        int levels;
        Rlgl.GenTextureMipmaps(id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    private protected virtual void Free()
    {
        if (id == 0)
            return;
        Gpu.Free(uploadedIn, id, Rlgl.UnloadTexture);
        id = 0;
    }

    unsafe void Update(int left, int top, int width, int height, ReadOnlySpan<byte> rgba)
    {
        fixed (byte* pixels = rgba)
            Rlgl.UpdateTexture(id, left, top, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        Textures.BytesSent += (long)width * height * 4;
    }
}
