using Korvu.Engine.Storage;
using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A picture on the graphics card. Any thread can change it before it is first drawn. Code that shows a texture must
/// call <see cref="Hold"/>, because <see cref="Textures.UnloadUnused"/> frees all textures that nobody holds any more.
/// </summary>
public class Texture : IDisposable
{
    const int MagFilter = 0x2800, MinFilter = 0x2801, WrapHorizontally = 0x2802, WrapVertically = 0x2803;
    const int Linear = 0x2601, Nearest = 0x2600, MippedLinear = 0x2701, Repeated = 0x2901, Clamped = 0x812F;

    readonly List<object> holders = [];
    SKBitmap? pendingPixels;
    Task<SKBitmap>? paintTask;
    Func<SKBitmap>? createPixels;
    uint id;
    int gpuSession, uploadedRows;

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

    /// <summary>Whether there are smaller versions for drawing the picture at a reduced size.</summary>
    public bool HasMipmaps { get; init; } = true;

    /// <summary>Whether the picture repeats beyond its edges, like a pattern.</summary>
    public bool Repeats { get; init; }

    public bool Pixelated { get; init; }

    /// <summary>Whether the texture comes from a picture file without transparency.</summary>
    public bool IsOpaque { get; private init; }

    public bool IsDisposed { get; private set; }

    /// <summary>
    /// Whether the texture can be drawn: its pixels are on the graphics card or waiting to be uploaded.
    /// </summary>
    public bool IsDrawable => !IsDisposed
        && (pendingPixels is not null || paintTask is not null || (id != 0 && gpuSession == Gpu.SessionNumber));

    /// <summary>Whether the texture is waiting for its upload, or for the rest of it.</summary>
    internal bool IsUploading
    {
        get => field && (pendingPixels ?? (object?)paintTask) is not null;
        set;
    }

    /// <summary>
    /// Whether an object has ever held the texture. Until then the texture is not freed, because its creator may still
    /// need it.
    /// </summary>
    internal bool WasHeld { get; private set; }

    public virtual long Bytes => (long)Width * Height * 4 * (HasMipmaps ? 4 : 3) / 3;

    /// <summary>Paints a new texture with Skia. Textures that are never scaled down need no mipmaps.</summary>
    /// <param name="cache">Saves the picture for the next start. The names in a cache must be unique.</param>
    public static Texture Paint(string name, int width, int height, Action<SKCanvas> paint, bool mipmaps = true,
        bool repeats = false, FileCache? cache = null) =>
        Create(name, () => SkiaPixels.Paint(name, width, height, paint, cache), mipmaps, repeats);

    /// <summary>
    /// Paints a new texture on another thread. If it is drawn before it is complete, the frame waits for it.
    /// </summary>
    public static Texture PaintInBackground(string name, int width, int height, Action<SKCanvas> paint,
        bool mipmaps = true, FileCache? cache = null)
    {
        SKBitmap PaintPixels() => SkiaPixels.Paint(name, width, height, paint, cache);
        var pixels = Task.Run(PaintPixels);
        var texture = new Texture(name, width, height)
        {
            HasMipmaps = mipmaps, paintTask = pixels, createPixels = PaintPixels,
        };
        pixels.ContinueWith(_ => TextureUploads.Add(texture), TaskScheduler.Default);
        return texture;
    }

    /// <summary>Reads a picture file and optionally scales it down.</summary>
    public static Texture Read(string file, bool mipmaps = true, float scale = 1) =>
        Create(Path.GetFileNameWithoutExtension(file), () => SkiaPixels.Read(file, scale), mipmaps);

    /// <summary>
    /// Replaces the whole picture, starting with the top row. Each pixel has four bytes, and its colours are already
    /// multiplied with alpha.
    /// </summary>
    public void SetPixels(ReadOnlySpan<byte> rgba) => SetPixels(0, 0, Width, Height, rgba);

    /// <summary>Replaces an area, measured from the upper left corner.</summary>
    public unsafe void SetPixels(int left, int top, int width, int height, ReadOnlySpan<byte> rgba)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (left < 0 || top < 0 || left + width > Width || top + height > Height || rgba.Length < width * height * 4)
            throw new ArgumentException($"These pixels do not fit the texture '{Name}' of {Width} x {Height}.");
        WaitForPainting();
        if (pendingPixels is null && id != 0 && gpuSession == Gpu.SessionNumber)
        {
            Update(left, top, width, height, rgba);
            MakeMipmaps();
            return;
        }
        uploadedRows = 0;
        pendingPixels ??= SkiaPixels.Empty(Width, Height);
        for (var row = 0; row < height; row++)
            rgba.Slice(row * width * 4, width * 4)
                .CopyTo(pendingPixels.GetPixelSpan()[(((top + row) * Width + left) * 4)..]);
    }

    /// <summary>
    /// Waits until the texture has been uploaded, so that drawing it does not delay a frame. Without a window, there
    /// is no wait.
    /// </summary>
    public async Task WaitUntilUploaded()
    {
        while (IsUploading)
            await World.Current.MainThread.NextFrame();
    }

    /// <summary>Keeps the texture in memory until the holder releases it or is destroyed.</summary>
    public void Hold(object holder)
    {
        WasHeld = true;
        if (!holders.Contains(holder))
            holders.Add(holder);
    }

    public void Release(object holder) => holders.Remove(holder);

    /// <summary>Whether at least one existing object holds the texture.</summary>
    public bool IsHeld
    {
        get
        {
            holders.RemoveAll(static holder => holder is EngineObject item && !item.IsAlive());
            return holders.Count > 0;
        }
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        pendingPixels?.Dispose();
        (pendingPixels, paintTask, createPixels) = (null, null, null);
        holders.Clear();
        Textures.Remove(this);
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>Uploads pending changes and returns the OpenGL id, or 0 if there is nothing to draw.</summary>
    internal virtual uint GetUploadedId()
    {
        WaitForPainting();
        // The texture was lost with an earlier window, so its pixels are created again.
        if (pendingPixels is null && id != 0 && gpuSession != Gpu.SessionNumber && createPixels is not null)
            pendingPixels = createPixels();
        UploadPart(int.MaxValue);
        return gpuSession == Gpu.SessionNumber ? id : 0;
    }

    /// <summary>Uploads about this many bytes, and returns the actual number.</summary>
    internal int UploadPart(int maxBytes)
    {
        WaitForPainting();
        if (pendingPixels is null)
            return 0;
        if (id == 0 || gpuSession != Gpu.SessionNumber)
            Allocate();
        var (top, bytesPerRow) = (uploadedRows, Width * 4);
        var rows = Math.Min(Height - top, Math.Max(1, maxBytes / bytesPerRow));
        Update(0, top, Width, rows, pendingPixels.GetPixelSpan()[(top * bytesPerRow)..]);
        uploadedRows += rows;
        if (uploadedRows < Height)
            return rows * bytesPerRow;
        pendingPixels.Dispose();
        (pendingPixels, uploadedRows) = (null, 0);
        MakeMipmaps();
        return rows * bytesPerRow;
    }

    static Texture Create(string name, Func<SKBitmap> createPixels, bool mipmaps, bool repeats = false)
    {
        var pixels = createPixels();
        var texture = new Texture(name, pixels.Width, pixels.Height)
        {
            HasMipmaps = mipmaps, Repeats = repeats, IsOpaque = pixels.Info.IsOpaque,
            pendingPixels = pixels, createPixels = createPixels,
        };
        TextureUploads.Add(texture);
        return texture;
    }

    void WaitForPainting()
    {
        if (paintTask is not null)
            (pendingPixels, paintTask) = (paintTask.Result, null);
    }

    /// <summary>Allocates the texture on the graphics card without any pixels.</summary>
    internal unsafe uint Allocate()
    {
        uint newId;
        Gl.GenTextures(1, &newId);
        (id, gpuSession, uploadedRows) = (newId, Gpu.SessionNumber, 0);
        // The parameters are set before the size, because otherwise some drivers reserve memory for mipmaps.
        Rlgl.TextureParameters(id, MagFilter, Pixelated ? Nearest : Linear);
        Rlgl.TextureParameters(id, MinFilter, Pixelated ? Nearest : HasMipmaps ? MippedLinear : Linear);
        Rlgl.TextureParameters(id, WrapHorizontally, Repeats ? Repeated : Clamped);
        Rlgl.TextureParameters(id, WrapVertically, Repeats ? Repeated : Clamped);
        Gl.BindTexture(Gl.Texture, id);
        Gl.TexImage(Gl.Texture, 0, Gl.Rgba8, Width, Height, 0, Gl.Rgba, Gl.Byte, null);
        Gl.BindTexture(Gl.Texture, 0);
        return id;
    }

    internal unsafe void MakeMipmaps()
    {
        if (!HasMipmaps)
            return;
        int levels;
        Rlgl.GenTextureMipmaps(id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    private protected virtual void Free()
    {
        if (id == 0)
            return;
        Gpu.FreeLater(gpuSession, id, Rlgl.UnloadTexture);
        id = 0;
    }

    unsafe void Update(int left, int top, int width, int height, ReadOnlySpan<byte> rgba)
    {
        fixed (byte* pixels = rgba)
            Rlgl.UpdateTexture(id, left, top, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        Textures.UploadedBytes += (long)width * height * 4;
    }
}
