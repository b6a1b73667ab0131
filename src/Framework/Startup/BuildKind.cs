namespace Quorvell.GameFramework;

public static class BuildKind
{
    public static bool IsDevelopment =>
#if DEBUG
        true;
#else
        false;
#endif
}
