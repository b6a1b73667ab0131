namespace Quorvell.GameFramework;

public static class BuildKind
{
    /// <summary>Whether this program was built for its developers, not for players.</summary>
    public static bool IsDevelopment =>
#if DEBUG
        true;
#else
        false;
#endif
}
