System.Console.WriteLine("Korvu");
