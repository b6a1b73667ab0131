namespace Korvu.FX;

/// <summary>A ring of copies of one effect, made when they are first needed.</summary>
public sealed class FXPool(Template template, int poolSize = 10)
{
    /// <summary>The name by which the effect is asked for.</summary>
    public string fXType => template.Name;

    /// <summary>The place in the ring that was used last.</summary>
    public int currentIndex;

    public Template Template => template;

    public FXPoolObject?[] objects = new FXPoolObject?[poolSize];
}
