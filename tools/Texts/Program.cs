using Mochuan.Texts;

var problems = SourceTexts.Problems(args.FirstOrDefault() ?? SourceTexts.FindRepository(Environment.CurrentDirectory));
foreach (var problem in problems)
    Console.WriteLine(problem);
return problems.Count == 0 ? 0 : 1;
