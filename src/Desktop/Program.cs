Console.WriteLine("Ovell House");
