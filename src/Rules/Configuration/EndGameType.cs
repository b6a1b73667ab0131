namespace Varnkit;

public enum EndGameType { Win = 0, Loss = 1 }
