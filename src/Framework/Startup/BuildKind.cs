namespace Quorvell.GameFramework;

public static class BuildKind
{
    /// <summary>Whether this is a build for developers.</summary>
    public static bool IsDevelopment =>
#if DEBUG
        true;
#else
        false;
#endif
}
